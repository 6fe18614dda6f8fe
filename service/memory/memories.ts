import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import * as v from 'valibot';
import {
  DECAY_POLICIES,
  MEMORY_KINDS,
  MEMORY_ORIGINS,
  memoryIfMatch,
  type WireMemory,
} from '#lib/memory/channels.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { part, statement, words, type SqlPart } from '../common/sqlPart.ts';
import { markDoubled } from './doubled.ts';
import { indexedWords } from './fields.ts';

/** Who writes and reads memories beside the person. */
export const AGENT_ID = 'dovrane';

/** What a revision holds: what a memory says, and where that comes from. */
const writtenMembers = {
  projectId: v.nullable(v.string()),
  type: v.picklist(MEMORY_KINDS),
  name: v.string(),
  description: v.string(),
  body: v.string(),
  decayPolicy: v.picklist(DECAY_POLICIES),
  origin: v.picklist(MEMORY_ORIGINS),
  pinned: v.pipe(
    v.union([v.number(), v.boolean()]),
    v.transform((pinned) => Boolean(pinned)),
  ),
  threadId: v.nullable(v.string()),
  runId: v.nullable(v.string()),
  messageId: v.nullable(v.string()),
  evidence: v.nullable(v.string()),
};
export const writtenSchema = v.object(writtenMembers);
export type Written = v.InferOutput<typeof writtenSchema>;

const memorySchema = v.object({
  ...writtenMembers,
  place: v.number(),
  id: v.string(),
  accountId: v.string(),
  version: v.number(),
  createdAt: v.number(),
  updatedAt: v.number(),
  recalledAt: v.nullable(v.number()),
  recallCount: v.number(),
  closedAt: v.nullable(v.number()),
  supersededBy: v.nullable(v.string()),
  proposedAs: v.nullable(v.picklist(['create', 'update', 'close'])),
  proposedFor: v.nullable(v.string()),
  proposalReason: v.nullable(v.picklist(['person_memory', 'untrusted_content'])),
});
export type Memory = v.InferOutput<typeof memorySchema>;

const COLUMNS =
  words(`memories.place, memories.id, account_id AS accountId, project_id AS projectId,
  type, memories.name, description, body, decay_policy AS decayPolicy, origin, pinned, version,
  thread_id AS threadId, run_id AS runId, message_id AS messageId, evidence,
  created_at AS createdAt, updated_at AS updatedAt, recalled_at AS recalledAt,
  recall_count AS recallCount, closed_at AS closedAt, superseded_by AS supersededBy,
  proposed_as AS proposedAs, proposed_for AS proposedFor, proposal_reason AS proposalReason`);

/** Memories that hold: neither closed nor waiting for the person. */
export const OPEN = words('closed_at IS NULL AND proposed_as IS NULL');

/** `rest` is what comes after `FROM memories`. */
export function selectMemories({ database: { sql } }: Service, rest: SqlPart): Memory[] {
  const rows = sql.all(...statement(part`SELECT ${COLUMNS} FROM memories ${rest}`));
  return v.parse(v.array(memorySchema), rows);
}

export function findMemory(service: Service, accountId: string, id: string): Memory | undefined {
  return selectMemories(service, part`WHERE id = ${id} AND account_id = ${accountId}`)[0];
}

/** The one that holds by this name, outside of projects or in one. */
export function memoryNamed(
  service: Service,
  accountId: string,
  projectId: string | null,
  name: string,
): Memory | undefined {
  const [found] = selectMemories(
    service,
    part`WHERE account_id = ${accountId} AND coalesce(project_id, '') = ${projectId ?? ''}
      AND name = ${name} AND ${OPEN}`,
  );
  return found;
}

export const isOpen = ({ closedAt, proposedAs }: Memory): boolean =>
  closedAt === null && proposedAs === null;

/** What the person wrote or took over: agents change it with their word alone. */
export const isPersons = ({ origin }: Pick<Memory, 'origin'>): boolean =>
  origin === 'person' || origin === 'import';

/** Changes memories in one transaction, and tells pages of it unless the change was refused. */
export function changeMemories<Result>(
  { database, events }: Service,
  accountId: string,
  change: () => Result,
): Result {
  return database.transaction(() => {
    const result = change();
    if (Object(result).ok !== false) events.note(accountId, 'memory.changed');
    return result;
  });
}

export interface NewMemory extends Partial<Written> {
  type: Written['type'];
  name: string;
  description: string;
  body: string;
  origin: Written['origin'];
  proposal?: { as: 'create' | 'update' | 'close'; for: string | null; reason: ProposalReason };
  createdAt?: number;
  updatedAt?: number;
}
export type ProposalReason = NonNullable<Memory['proposalReason']>;

/** In a transaction of `changeMemories`, as all that write here. */
export function addMemory(
  service: Service,
  accountId: string,
  { proposal, createdAt = service.clock.now(), updatedAt = createdAt, ...given }: NewMemory,
): Memory | Refusal {
  const written: Written = { ...UNWRITTEN, ...given };
  if (!proposal) {
    const taken = refuseTaken(service, accountId, written);
    if (taken) return taken;
  }
  const memory = { id: randomUUID(), accountId, version: 1, updatedAt };
  const { sql } = service.database;
  sql.run`INSERT INTO memories (id, account_id, project_id, type, name, description, body,
      decay_policy, origin, version, created_at, updated_at, proposed_as, proposed_for, proposal_reason)
    VALUES (${memory.id}, ${accountId}, ${written.projectId}, ${written.type}, ${written.name}, '', '',
      ${written.decayPolicy}, ${written.origin}, 1, ${createdAt}, ${updatedAt},
      ${proposal?.as ?? null}, ${proposal?.for ?? null}, ${proposal?.reason ?? null})`;
  return store(service, memory, written);
}

const UNWRITTEN = {
  projectId: null,
  decayPolicy: 'stable',
  pinned: false,
  threadId: null,
  runId: null,
  messageId: null,
  evidence: null,
} as const;

/** Writes another version; `at` is when what it says was written, if that was elsewhere. */
export function rewriteMemory(
  service: Service,
  memory: Memory,
  change: Partial<Written>,
  at = service.clock.now(),
): Memory | Refusal {
  const before = v.parse(writtenSchema, memory);
  const written = { ...before, ...change };
  if (isDeepStrictEqual(before, written)) return memory;
  if (isOpen(memory)) {
    const taken = refuseTaken(service, memory.accountId, written, memory.id);
    if (taken) return taken;
  }
  const { id, accountId, version } = memory;
  const stored = store(service, { id, accountId, version: version + 1, updatedAt: at }, written);
  if (written.name !== memory.name && isOpen(memory)) renameLinks(service, memory, written.name);
  return stored;
}

/** What links to a memory still does when that gets another name. */
function renameLinks(service: Service, { accountId, projectId, name }: Memory, to: string): void {
  // One that was closed comes back, and its name belongs to another by now.
  if (memoryNamed(service, accountId, projectId, name)) return;
  const linking = selectMemories(
    service,
    part`WHERE account_id = ${accountId} AND coalesce(project_id, '') = ${projectId ?? ''}
      AND instr(body, ${`[[${name}]]`}) > 0`,
  );
  for (const one of linking) {
    const body = one.body.replaceAll(`[[${name}]]`, `[[${to}]]`);
    // It says the same as before, and is no fresher for it.
    rewriteMemory(service, one, { body }, one.updatedAt);
  }
}

/** Of a name there is one in each place. */
function refuseTaken(
  service: Service,
  accountId: string,
  { projectId, name }: Pick<Written, 'projectId' | 'name'>,
  id?: string,
): Refusal | undefined {
  const named = memoryNamed(service, accountId, projectId, name);
  if (!named || named.id === id) return undefined;
  return refuse(409, 'There is a memory of that name.', {
    reason: 'memory-name-taken',
    id: named.id,
  });
}

function store(
  service: Service,
  { id, accountId, version, updatedAt }: Pick<Memory, 'id' | 'accountId' | 'version' | 'updatedAt'>,
  written: Written,
): Memory | Refusal {
  const { sql } = service.database;
  sql.run`UPDATE memories SET version = ${version}, updated_at = ${updatedAt},
      project_id = ${written.projectId}, type = ${written.type}, name = ${written.name},
      description = ${written.description}, body = ${written.body}, origin = ${written.origin},
      decay_policy = ${written.decayPolicy}, pinned = ${Number(written.pinned)},
      thread_id = ${written.threadId}, run_id = ${written.runId},
      message_id = ${written.messageId}, evidence = ${written.evidence}
    WHERE id = ${id}`;
  const writer = isPersons(written) ? accountId : null;
  sql.run`INSERT INTO memory_revisions (memory_id, version, at, written_by, data)
    VALUES (${id}, ${version}, ${updatedAt}, ${writer}, ${JSON.stringify(written)})`;
  // Whoever is about to accept a change has compared it with something else.
  sql.run`UPDATE memories SET version = version + 1 WHERE proposed_for = ${id}`;
  const stored = findMemory(service, accountId, id);
  if (!stored) return notFound('memory');
  sql.run`DELETE FROM memory_words WHERE rowid = ${stored.place}`;
  sql.run`INSERT INTO memory_words (rowid, name, words)
    VALUES (${stored.place}, ${stored.name}, ${indexedWords(stored)})`;
  if (isOpen(stored)) markDoubled(service, stored);
  return stored;
}

/** It is no longer true: it can still be read, and its name is free. */
export function closeMemory(
  { database: { sql }, clock }: Service,
  { id }: Memory,
  supersededBy: string | null = null,
): void {
  sql.run`UPDATE memories SET closed_at = ${clock.now()}, superseded_by = ${supersededBy},
    duplicate_of = NULL WHERE id = ${id}`;
  sql.run`UPDATE memories SET duplicate_of = NULL WHERE duplicate_of = ${id}`;
}

/** Nothing of its words stays in the data folder. */
export function removeMemory({ database }: Service, { id }: Memory): void {
  database.sql.run`DELETE FROM memories WHERE id = ${id}`;
  database.afterCommit(database.clearLog);
}

/** A memory's ETag is its version alone, unlike that of our records. */
export function refuseOld(
  { version, closedAt }: Memory,
  ifMatch: string | undefined,
): Refusal | undefined {
  const etag = memoryIfMatch({ version, closed: closedAt !== null });
  if (ifMatch === undefined || ifMatch === etag) return undefined;
  return refuse(412, 'The memory was changed in the meantime.', { reason: 'etag_mismatch' });
}

export function wireMemory(memory: Memory): WireMemory {
  const {
    place: _,
    accountId: _2,
    createdAt,
    updatedAt,
    recalledAt,
    closedAt,
    supersededBy,
    proposedAs,
    proposedFor,
    proposalReason,
    ...members
  } = memory;
  return {
    ...members,
    agentId: AGENT_ID,
    source: isPersons(memory) ? 'person' : 'agent',
    createdAt: iso(createdAt),
    updatedAt: iso(updatedAt),
    lastRecalledAt: iso(recalledAt),
    ...(closedAt !== null && { invalidAt: iso(closedAt) }),
    ...(supersededBy !== null && { supersededById: supersededBy }),
    ...(proposedAs !== null && { state: 'proposed', proposedAs }),
    ...(proposedFor !== null && { proposedForId: proposedFor }),
    ...(proposalReason !== null && { proposalReason }),
  };
}
