import * as v from 'valibot';
import { newCommentSchema } from '#lib/bridge/wire/comments.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';

const entrySchema = v.object({
  /** Whose comment list it belongs to. */
  artifactId: v.string(),
  create: newCommentSchema,
  /** An ISO date-time. */
  writtenAt: v.string(),
  /** The names of the mentioned, in their order. */
  mentionNames: v.optional(v.array(v.string())),
  /** The service will never take it; it stays until the person has seen that. */
  refused: v.optional(v.object({ status: v.number(), reason: v.nullable(v.string()) })),
  /** The account of who wrote it. */
  writer: v.optional(v.string()),
});

/** A comment that the service has not taken yet, or refuses. */
export type OutboxEntry = v.InferOutput<typeof entrySchema>;

export interface CommentsOutbox {
  entries(key: string): readonly OutboxEntry[];
  /** Takes the place of one with the same client id, at the end. */
  put(entry: OutboxEntry): void;
  drop(key: string, clientId: string): void;
}

const KEY = 'dovrane.comments.outbox:';

/** Keeps unsent comments in the browser; without storage, for as long as the page lives. */
export function commentsOutbox(storage: Storage | null): CommentsOutbox {
  /** The newest list of each key that the storage would not take. */
  const memory = new Map<string, readonly OutboxEntry[]>();

  const entries = (key: string) => {
    const kept = memory.get(key);
    if (kept) return kept;
    const list = v.safeParse(v.array(v.unknown()), jsonIn(readItem(storage, key)));
    if (!list.success) return [];
    // One that cannot be read must not take the others along.
    return list.output.flatMap((item) => {
      const entry = v.safeParse(entrySchema, item);
      return entry.success ? [entry.output] : [];
    });
  };

  const write = (key: string, list: readonly OutboxEntry[]) => {
    if (writeItem(storage, key, list)) memory.delete(key);
    else memory.set(key, list);
  };

  const without = (key: string, clientId: string) =>
    entries(key).filter(({ create }) => create.clientId !== clientId);

  return {
    entries,
    put(entry) {
      const { artifactId: key, create } = entry;
      write(key, [...without(key, create.clientId), entry]);
    },
    drop: (key, clientId) => write(key, without(key, clientId)),
  };
}

function readItem(storage: Storage | null, key: string): string {
  try {
    return storage?.getItem(KEY + key) ?? '';
  } catch {
    // Browsers refuse storage to some pages.
    return '';
  }
}

/** False when the storage is full or refused. */
function writeItem(storage: Storage | null, key: string, list: readonly OutboxEntry[]): boolean {
  if (!storage) return false;
  try {
    if (list.length === 0) storage.removeItem(KEY + key);
    else storage.setItem(KEY + key, JSON.stringify(list));
    return true;
  } catch {
    return false;
  }
}
