import * as v from 'valibot';
import {
  count,
  filledTextOrNull,
  instant,
  instantOrNull,
  text,
  textOrNull,
  trueOnly,
} from '#lib/bridge/channels/members.ts';
import { memoryAge, type MemoryAge } from './model.ts';

const maybe = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

const memorySchema = v.object({
  id: v.string(),
  type: v.string(),
  name: text,
  description: text,
  body: text,
  agentId: text,
  threadId: textOrNull,
  projectId: filledTextOrNull,
  pinned: trueOnly,
  source: v.fallback(v.string(), 'agent'),
  decayPolicy: v.fallback(v.string(), 'stable'),
  /** Epoch milliseconds, as all dates. */
  createdAt: instant,
  updatedAt: instantOrNull,
  lastRecalledAt: instantOrNull,
  recallCount: count,
  origin: v.fallback(v.string(), 'legacy'),
  runId: textOrNull,
  messageId: textOrNull,
  evidence: v.optional(v.unknown()),
  version: maybe(v.number()),
  /** "proposed" waits for the person. */
  state: maybe(v.string()),
  proposedAs: maybe(v.picklist(['create', 'update', 'close'])),
  proposedForId: maybe(v.string()),
  proposalReason: maybe(v.string()),
  /** When it was closed: it is no longer true. */
  invalidAt: v.fallback(v.optional(v.nullable(instant)), undefined),
  supersededById: maybe(v.nullable(v.string())),
});
/** As the service sends it. */
export type WireMemory = v.InferInput<typeof memorySchema>;

export interface MemoryItem extends v.InferOutput<typeof memorySchema>, MemoryAge {
  userId: string;
}

export function readMemory(
  wire: unknown,
  { userId = '', agentId = '' }: { userId?: string; agentId?: string } = {},
): MemoryItem {
  const memory = v.parse(memorySchema, wire);
  const { updatedAt, createdAt, decayPolicy } = memory;
  return {
    ...memory,
    userId,
    agentId: memory.agentId || agentId,
    ...memoryAge(updatedAt, createdAt, decayPolicy),
  };
}

const revisionSchema = v.object({
  version: v.number(),
  type: v.string(),
  name: text,
  description: text,
  body: text,
  decayPolicy: v.string(),
  origin: v.string(),
  pinned: trueOnly,
  projectId: textOrNull,
  runId: textOrNull,
  messageId: textOrNull,
  evidence: v.optional(v.unknown()),
  writtenAt: instant,
  writtenByUserId: textOrNull,
});
export type WireRevision = v.InferInput<typeof revisionSchema>;
export type MemoryRevision = v.InferOutput<typeof revisionSchema>;

export function readRevision(wire: unknown): MemoryRevision {
  const { version, writtenAt } = Object(wire);
  if (typeof version !== 'number' || !writtenAt) {
    throw new Error('memory:revisions got a revision with no version or no instant');
  }
  return v.parse(revisionSchema, wire);
}

/** A list, with its length when that was asked for. */
export interface Counted<Row> {
  rows: Row[];
  total: number | null;
}

/** `what` is the channel, for the message. */
export function readCounted<Row>(
  what: string,
  answer: unknown,
  isCounted: boolean,
  read: (row: unknown) => Row,
): Counted<Row> {
  const kind = Array.isArray(answer) ? 'a bare array' : answer === null ? 'null' : typeof answer;
  if (!isCounted) {
    if (!Array.isArray(answer)) throw new Error(`${what} asked no count and got ${kind}`);
    return { rows: answer.map(read), total: null };
  }
  const { rows, total } = Object(answer);
  if (Array.isArray(answer) || !Array.isArray(rows)) {
    throw new Error(`${what} asked total=1 and got ${kind}`);
  }
  return { rows: rows.map(read), total: typeof total === 'number' ? total : null };
}
