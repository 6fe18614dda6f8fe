import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';
import type { Idea } from '#lib/ideas/channels.ts';
import type { FiledItem } from '../../area/filedItem.ts';
import type { CallingRun } from '../../area/tool.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { entryOfRun, runsOf } from '../../tasks/taskRuns.ts';
import { findTask } from '../../tasks/tasks.ts';
import { openToAgents } from '../agents/mailTools.ts';
import { findMails } from '../findMails.ts';
import type { KeptMail } from '../keptMails.ts';
import { mailboxes } from '../mailboxes.ts';

const DAY = 24 * 60 * 60 * 1000;
const MOST = 500;
/** Some mails are still on their way then, and the clocks of mail servers differ: those come with the next run. */
const SETTLED = 10_000;

export interface NewMails {
  /** The newest first; none that the person has sent. */
  mails: KeptMail[];
  /** In epoch milliseconds. */
  since: number;
  until: number;
  /** One of the mailboxes could not be read: nobody knows what came. */
  isLost: boolean;
}

/** What has come since the last run of the same task, so that each mail is told of once. */
export function newMailsFor(
  service: Service,
  { id, accountId }: Pick<CallingRun, 'id' | 'accountId'>,
): NewMails {
  const entry = entryOfRun(service, id);
  const task = entry && findTask(service, accountId, entry.taskId);
  const last = task && runsOf(service, task.id).find(hasLooked);
  const until = (entry?.at ?? service.clock.now()) - SETTLED;
  const since = last ? last.at - SETTLED : until - DAY;
  const own = ownAddresses(service, accountId);
  const mailboxIds = mailboxesOf(service, accountId, task?.objective);
  const isLost = mailboxIds.some((one) => mailboxes.find(service, accountId, one)?.data.fault);
  const mails = findMails(service, accountId, {
    mailboxIds,
    since,
    matches: ({ at, from }) => at < until && !own.has(from.address.toLowerCase()),
    limit: MOST,
  });
  return { mails, since, until, isLost };
}

const hasLooked = ({ outcome }: { outcome: string }) =>
  outcome === 'completed' || outcome === 'empty';

export const ownAddresses = (service: Service, accountId: string): ReadonlySet<string> =>
  new Set(mailboxes.all(service, accountId).map(({ data }) => data.email.toLowerCase()));

/** Those that a task names, or else all that agents may use. */
function mailboxesOf(service: Service, accountId: string, objective = ''): string[] {
  const all = openToAgents(service, accountId);
  const named = all.filter((id) => {
    const mailbox = mailboxes.find(service, accountId, id);
    const name = mailbox && nameOfMailbox(mailbox.data);
    return name && objective.includes(cleanPresetText(name, 120));
  });
  return named.length > 0 ? named : all;
}

const nameOfMailbox = ({ label, email }: { label: string; email: string }): string =>
  label || email;

/** To watch a mailbox that agents may use. */
export const mailIdeas = (service: Service, accountId: string): Idea[] =>
  openToAgents(service, accountId).flatMap((id) => {
    const mailbox = mailboxes.find(service, accountId, id);
    const key = `mailWatch:${id}`;
    return mailbox ? { kind: 'mailWatch', key, label: nameOfMailbox(mailbox.data) } : [];
  });

/** What an agent reports that has gone through mails: how many, and from when. */
export function mailSummary(
  service: Service,
  run: CallingRun,
): Pick<FiledItem, 'kind' | 'payload'> | undefined {
  const { sql } = service.database;
  const hasRead = sql.get`SELECT 1 FROM run_frames
    WHERE run_id = ${run.id} AND name = 'live' AND data ->> '$.eventType' = 'tool.call_completed'
      AND data ->> '$.payload.toolName' IN ('mail_search', 'mail_read', 'mail_look')`;
  if (!hasRead) return undefined;
  const { mails, since, until } = newMailsFor(service, run);
  // What it has filed away lies in none of the folders that are known.
  const moved = sql.all`SELECT move.value ->> 'messageId' AS id
    FROM activity_items, json_each(payload, '$.moves') AS move
    WHERE kind = 'mail_moved' AND run_id = ${run.id}`;
  const ids = new Set([...mails.map(({ messageId }) => messageId), ...moved.map(({ id }) => id)]);
  if (ids.size === 0) return undefined;
  return { kind: 'synthesis', payload: { entries: ids.size, from: iso(since), to: iso(until) } };
}
