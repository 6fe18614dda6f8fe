import * as v from 'valibot';

/** A change that waits for a decision. */
export interface ChangeMark {
  /** Equal for all that is decided at once. */
  id: string;
  author: string;
  /** Of the account; "" when nobody knows. */
  authorId: string;
  kind: 'agent' | '';
  /** ISO time. */
  at: string;
}

const schema = v.tuple([v.string(), v.string(), v.string(), v.picklist(['agent', '']), v.string()]);

/** As letters and blocks carry it. */
export const writeMark = ({ id, author, authorId, kind, at }: ChangeMark): string =>
  JSON.stringify([id, author, authorId, kind, at]);

/** Whatever stands there can be decided. */
export function readMark(value: string): ChangeMark {
  const nobody = { author: '', authorId: '', kind: '', at: '' } as const;
  try {
    const [id, author, authorId, kind, at] = v.parse(schema, JSON.parse(value));
    return { id, author, authorId, kind, at };
  } catch {
    // Pages of others write it.
    return { ...nobody, id: value };
  }
}
