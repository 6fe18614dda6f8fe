import type { Stored } from '../kinds/members.ts';
import type { Run } from '../markup/inline.ts';

/** What waits for a decision in a block or section, each by its mark. */
export interface Waiting {
  /** It was added. */
  added?: string;
  /** It is to go. */
  deleted?: string;
  /** The text of a block, when some of its letters wait. */
  runs?: readonly Run[];
}

// Files know nothing of it, as of the ids of blocks.
const waiting = new WeakMap<object, Waiting>();
const NOTHING: Waiting = {};

export const waitingIn = (record: object): Waiting => waiting.get(record) ?? NOTHING;

export function withWaiting<Held extends object>(record: Held, own: Waiting): Held {
  waiting.set(record, own);
  return record;
}

/** Those of the block or section itself. */
export function marksIn({ added, deleted }: Stored): Waiting {
  return {
    ...(typeof added === 'string' && { added }),
    ...(typeof deleted === 'string' && { deleted }),
  };
}
