import {
  MEMORY_FRESHNESS,
  memoryAge,
  UNRECALLED_AFTER_DAYS,
  type MemoryKind,
  type MemoryReviewReason,
  type MemoryStats,
} from '#lib/memory/channels.ts';
import { iso } from '../common/clock.ts';
import { wordsOf } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { allOf, part, statement, type SqlPart } from '../common/sqlPart.ts';
import { OPEN, selectMemories, type Memory } from './memories.ts';

export interface Stretch {
  start: number;
  limit: number;
}

export interface ListQuery extends Stretch {
  type?: MemoryKind | undefined;
  /** All of its words, the last one perhaps not written out. */
  q: string;
  /** A part of a name. */
  name: string;
  /** Undefined for all places, null for the one outside of projects. */
  projectId?: string | null | undefined;
}

const DAY_MS = 86_400_000;

export function listMemories(service: Service, accountId: string, query: ListQuery): Memory[] {
  const { start, limit, name } = query;
  const order = name === '' ? part`updated_at DESC, place DESC` : part`length(name), name`;
  return selectMemories(
    service,
    part`WHERE ${conditionsOf(accountId, query)} ORDER BY ${order} LIMIT ${limit} OFFSET ${start}`,
  );
}

export const countMemories = (service: Service, accountId: string, query: ListQuery): number =>
  countWhere(service, conditionsOf(accountId, query));

function conditionsOf(accountId: string, { type, q, name, projectId }: ListQuery): SqlPart {
  const words = wordsOf(q).map((word) => `"${word}"*`);
  return allOf([
    // With "+", the words decide how a search goes about it, and not the account.
    q === ''
      ? part`account_id = ${accountId} AND ${OPEN}`
      : part`+account_id = ${accountId} AND ${OPEN}`,
    ...(type === undefined ? [] : [part`type = ${type}`]),
    ...(projectId === undefined ? [] : [part`coalesce(project_id, '') = ${projectId ?? ''}`]),
    ...(name === '' ? [] : [part`instr(name, ${name.toLowerCase()}) > 0`]),
    ...(q === ''
      ? []
      : [
          part`place IN (SELECT rowid FROM memory_words WHERE memory_words MATCH ${words.join(' ') || '""'})`,
        ]),
  ]);
}

const countWhere = ({ database: { sql } }: Service, conditions: SqlPart): number =>
  Number(
    sql.get(...statement(part`SELECT count(*) AS count FROM memories WHERE ${conditions}`))?.[
      'count'
    ],
  );

/** What waits for the person, the oldest first. */
export function listProposals(service: Service, accountId: string, { start, limit }: Stretch) {
  const waits = part`account_id = ${accountId} AND proposed_as IS NOT NULL`;
  return {
    rows: selectMemories(
      service,
      part`WHERE ${waits} ORDER BY created_at, place LIMIT ${limit} OFFSET ${start}`,
    ),
    total: countWhere(service, waits),
  };
}

/** What may be out of date, the longest untouched first. */
export function listReview(
  service: Service,
  accountId: string,
  reason: MemoryReviewReason,
  { start, limit }: Stretch,
) {
  const wanted = part`account_id = ${accountId} AND ${OPEN} AND ${toReview(service, reason)}`;
  // Doubled ones stand beside each other.
  const order =
    reason === 'duplicate' ? part`coalesce(duplicate_of, id), place` : part`updated_at, place`;
  return {
    rows: selectMemories(
      service,
      part`WHERE ${wanted} ORDER BY ${order} LIMIT ${limit} OFFSET ${start}`,
    ),
    total: countWhere(service, wanted),
  };
}

function toReview({ clock }: Service, reason: MemoryReviewReason): SqlPart {
  const daysAgo = (days: number) => clock.now() - days * DAY_MS;
  switch (reason) {
    case 'stale':
      return part`decay_policy = 'volatile' AND updated_at <= ${daysAgo(MEMORY_FRESHNESS.volatile.stale)}`;
    case 'unrecalled':
      return part`coalesce(recalled_at, created_at) <= ${daysAgo(UNRECALLED_AFTER_DAYS)}`;
    case 'duplicate':
      return part`(duplicate_of IS NOT NULL
        OR id IN (SELECT duplicate_of FROM memories WHERE duplicate_of IS NOT NULL))`;
  }
}

export function countReview(
  service: Service,
  accountId: string,
): Record<MemoryReviewReason, number> {
  const count = (reason: MemoryReviewReason) =>
    countWhere(
      service,
      part`account_id = ${accountId} AND ${OPEN} AND ${toReview(service, reason)}`,
    );
  return {
    stale: count('stale'),
    unrecalled: count('unrecalled'),
    duplicate: count('duplicate'),
  };
}

export function memoryStats({ database: { sql }, clock }: Service, accountId: string): MemoryStats {
  const now = clock.now();
  const byAge = { fresh: 0, verify: 0, stale: 0 };
  let [total, latest] = [0, 0];
  const groups = sql.all`SELECT decay_policy AS policy, max(updated_at) AS latest, count(*) AS count
    FROM memories WHERE account_id = ${accountId} AND closed_at IS NULL AND proposed_as IS NULL
    GROUP BY decay_policy, (${now} - updated_at) / ${DAY_MS}`;
  for (const group of groups) {
    const updatedAt = Number(group['latest']);
    const count = Number(group['count']);
    byAge[memoryAge(updatedAt, updatedAt, String(group['policy']), now).ageWarning] += count;
    total += count;
    latest = Math.max(latest, updatedAt);
  }
  return { total, byAge, latestUpdate: total > 0 ? iso(latest) : null };
}
