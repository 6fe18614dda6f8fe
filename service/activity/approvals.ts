import * as v from 'valibot';
import {
  APPROVAL_OUTCOMES,
  APPROVAL_TYPES,
  type ApprovalOutcome,
  type WireApproval,
} from '#lib/activity/records.ts';
import { readInterruptPayload, type InterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import { iso } from '../common/clock.ts';
import { readCursor, writeCursor } from '../common/paging.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';

const LONGEST_SUBJECT = 200;
/** Whoever asks for no page gets what waits, and the latest beside it. */
const LATEST = 200;

interface AskingRun {
  accountId: string;
  threadId: string;
  name: string;
}

/** Keeps a question of an agent that wants a yes; others are none. */
export function noteAsked(
  service: Service,
  { accountId, threadId, name }: AskingRun,
  interruptId: string,
  payload: unknown,
): void {
  const asked = readInterruptPayload(payload);
  const type = APPROVAL_TYPES.find((known) => known === asked?.type);
  if (!asked || !type) return;
  const subject = (subjectOf(asked) || name).slice(0, LONGEST_SUBJECT);
  const tool = asked.type === 'action_approval' ? asked.toolName || null : null;
  service.database.sql.run`INSERT INTO approvals VALUES (${interruptId}, ${accountId}, ${threadId},
    ${type}, ${subject}, ${tool}, 'pending', ${service.clock.next()}, NULL)`;
  service.events.note(accountId, 'approvals.changed');
}

/** The person has answered, or nobody needs the answer any more. */
export function noteOutcome(
  { database: { sql }, clock, events }: Service,
  accountId: string,
  interruptId: string,
  outcome: Exclude<ApprovalOutcome, 'pending'>,
): void {
  const { changes } =
    sql.run`UPDATE approvals SET outcome = ${outcome}, answered_at = ${clock.now()}
    WHERE id = ${interruptId}`;
  if (changes > 0) events.note(accountId, 'approvals.changed');
}

/** What it would do, in a line. */
function subjectOf(asked: InterruptPayload): string {
  switch (asked.type) {
    case 'action_approval': {
      const said = Object.values(asked.toolParams).find((value) => typeof value === 'string');
      return firstLine(asked.actionDescription) || firstLine(said ?? '');
    }
    case 'plan_proposal':
      return firstLine(asked.planSummary);
    case 'purchase_approval':
      return asked.merchant;
    case 'artifact_link':
      return asked.title ?? '';
    default:
      return '';
  }
}

const firstLine = (text: string): string => text.trim().split('\n', 1)[0] ?? '';

const rowSchema = v.object({
  id: v.string(),
  threadId: v.string(),
  type: v.picklist(APPROVAL_TYPES),
  subject: v.string(),
  tool: v.nullable(v.string()),
  outcome: v.picklist(APPROVAL_OUTCOMES),
  askedAt: v.number(),
  answeredAt: v.nullable(v.number()),
});

/** What waits first. */
export function latestApprovals(service: Service, accountId: string): WireApproval[] {
  const rows = service.database.sql
    .all`SELECT id, thread_id AS threadId, type, subject, tool, outcome,
      asked_at AS askedAt, answered_at AS answeredAt
    FROM approvals WHERE account_id = ${accountId}
    ORDER BY outcome <> 'pending', asked_at DESC LIMIT ${LATEST}`;
  return wireApprovals(service, accountId, rows);
}

/** The newest first. */
export function pageOfApprovals(
  service: Service,
  accountId: string,
  { limit, after }: { limit: number; after?: string | undefined },
): { ok: true; approvals: WireApproval[]; total: number; next: string | undefined } | Refusal {
  const { sql } = service.database;
  const [from = Number.MAX_SAFE_INTEGER] = after === undefined ? [] : (readCursor(after) ?? ['']);
  if (typeof from !== 'number')
    return refuse(400, 'The cursor cannot be read.', { reason: 'invalid_cursor' });
  const rows = sql.all`SELECT id, thread_id AS threadId, type, subject, tool, outcome,
      asked_at AS askedAt, answered_at AS answeredAt
    FROM approvals WHERE account_id = ${accountId} AND asked_at < ${from}
    ORDER BY asked_at DESC LIMIT ${limit + 1}`;
  const total = sql.get`SELECT count(*) AS count FROM approvals WHERE account_id = ${accountId}`;
  const shown = rows.slice(0, limit);
  const last = rows.length > limit ? shown.at(-1) : undefined;
  return {
    ok: true,
    approvals: wireApprovals(service, accountId, shown),
    total: Number(total?.['count']),
    next: last && writeCursor([Number(last['askedAt'])]),
  };
}

function wireApprovals(
  service: Service,
  accountId: string,
  rows: readonly unknown[],
): WireApproval[] {
  return v.parse(v.array(rowSchema), rows).map(({ askedAt, answeredAt, ...approval }) => ({
    ...approval,
    askedAt: iso(askedAt),
    answeredAt: iso(answeredAt),
    threadTitle: threads.find(service, accountId, approval.threadId)?.data.title ?? null,
  }));
}
