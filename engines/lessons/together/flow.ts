import type { Stored } from '../kinds/members.ts';

/** A lesson as its file has it, with whatever else stands there. */
export interface FlowJson extends Stored {
  sections: readonly SectionJson[];
}

export interface SectionJson extends Stored {
  id: string;
  blocks: readonly BlockJson[];
}

export interface BlockJson extends Stored {
  type: string;
  variant?: string;
  props?: Stored;
}

/**
 * What a lesson says of itself and authors change beside its text. An editor hands these over as texts, "" for what is to be
 * cleared.
 */
// Files know no ids of blocks. Whoever shows a block keeps its id with its record.
const ids = new WeakMap<object, string>();

export const idOfBlock = (block: object): string | undefined => ids.get(block);

export function withBlockId<Block extends object>(block: Block, id: string): Block {
  ids.set(block, id);
  return block;
}

/** Equal for what says the same, in whatever order its members stand. */
export const keyOf = (value: unknown): string =>
  JSON.stringify(value, (_, one: unknown) =>
    isRecord(one) ? Object.fromEntries(Object.entries(one).toSorted(byName)) : one,
  ) ?? '';

const byName = ([one]: [string, unknown], [other]: [string, unknown]) => (one < other ? -1 : 1);

/** The same at once, for lessons with thousands of blocks. */
export function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((item, at) => isSame(item, other[at]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  const hasMore = Object.keys(other).some(
    (name) => other[name] !== undefined && one[name] === undefined,
  );
  return !hasMore && Object.keys(one).every((name) => isSame(one[name], other[name]));
}

export const isRecord = (value: unknown): value is Stored =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const without = (record: Stored, ...names: readonly string[]): Stored =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !names.includes(name)));
