import { askedWords, shareOf, tellingOf, termOf, weighed } from '../common/closeness.ts';
import type { Service } from '../common/service.ts';
import { part } from '../common/sqlPart.ts';
import { threads } from '../threads/threads.ts';
import { fieldsOf, indexedWords } from './fields.ts';
import { OPEN, selectMemories, type Memory } from './memories.ts';
import { whereMemoryIsOff } from './whereMemoryIsOff.ts';

/** A conversation, as far as an agent remembers in it. */
export interface Remembering {
  accountId: string;
  threadId: string;
}

/** Of a text that somebody has pasted, the first words say what it is about. */
const MOST_WORDS = 40;
const MOST_COMPARED = 5_000;
/** Among so many the order is looked at more closely. */
const LOOKED_AT = 30;

/** Agents remember what is about the person, and about the project that they work in. */
const within = (service: Service, { accountId, threadId }: Remembering) =>
  part`account_id = ${accountId} AND ${OPEN}
    AND (project_id IS NULL OR project_id = ${projectOf(service, { accountId, threadId })})`;

export function projectOf(service: Service, { accountId, threadId }: Remembering): string | null {
  return threads.find(service, accountId, threadId)?.data.projectId ?? null;
}

/** Those that fit what somebody says, the closest first. */
export function fittingMemories(
  service: Service,
  place: Remembering,
  said: string,
  most: number,
): Memory[] {
  const { sql } = service.database;
  const counted = askedWords(said, MOST_WORDS, fieldsOf(said)).map((word) => ({
    ...word,
    count: Number(
      sql.get`SELECT count(*) AS count FROM memory_words
        WHERE memory_words MATCH ${termOf(word)}`?.['count'],
    ),
  }));
  const terms = tellingOf(counted, MOST_COMPARED).map(termOf);
  if (terms.length === 0) return [];
  const found = selectMemories(
    service,
    part`JOIN memory_words ON memory_words.rowid = memories.place
      WHERE memory_words MATCH ${terms.join(' OR ')} AND ${within(service, place)}
      ORDER BY memory_words.rank LIMIT ${LOOKED_AT}`,
  );
  const all = Number(sql.get`SELECT count(*) AS count FROM memories`?.['count']);
  const asking = weighed(counted, all);
  return found
    .map((memory) => ({ memory, share: shareOf(asking, indexedWords(memory)) }))
    .toSorted((one, other) => other.share - one.share)
    .slice(0, most)
    .map(({ memory }) => memory);
}

/** What the person wants every agent to know. A pin holds for what is theirs alone. */
export const pinnedMemories = (service: Service, place: Remembering): Memory[] =>
  selectMemories(
    service,
    part`WHERE pinned = 1 AND origin IN ('person', 'import') AND ${within(service, place)}
      ORDER BY updated_at DESC, place DESC`,
  );

/** The newest of all that an agent may know here. */
export const newestMemories = (service: Service, place: Remembering, most: number): Memory[] =>
  selectMemories(
    service,
    part`WHERE ${within(service, place)} ORDER BY updated_at DESC, place DESC LIMIT ${most}`,
  );

const MOST_FITTING = 5;

/** What an agent has in mind when it begins with a request; nothing where memory is switched off. */
export function recall(service: Service, place: Remembering, request: string): Memory[] {
  if (whereMemoryIsOff(service, place)) return [];
  const pinned = pinnedMemories(service, place);
  const known = new Set(pinned.map(({ id }) => id));
  const fitting = fittingMemories(service, place, request, MOST_FITTING + pinned.length)
    .filter(({ id }) => !known.has(id))
    .slice(0, MOST_FITTING);
  const recalled = [...pinned, ...fitting];
  countRecalled(service, recalled);
  return recalled;
}

export function countRecalled(
  { database: { sql }, clock }: Service,
  recalled: readonly Memory[],
): void {
  for (const { id } of recalled) {
    sql.run`UPDATE memories SET recall_count = recall_count + 1, recalled_at = ${clock.now()}
      WHERE id = ${id}`;
  }
}

/** As they are now: what was erased or closed meanwhile is not known any more. */
export function rememberedNow(
  service: Service,
  place: Remembering,
  ids: readonly string[],
): Memory[] {
  if (ids.length === 0) return [];
  const listed = JSON.stringify(ids);
  return selectMemories(
    service,
    part`WHERE id IN (SELECT value FROM json_each(${listed})) AND ${within(service, place)}
      ORDER BY place`,
  );
}
