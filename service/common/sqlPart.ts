import type { SQLInputValue } from 'node:sqlite';

/** A part of a statement with its values, for statements that are put together: each value stays bound. */
export interface SqlPart {
  /** One more than there are values, which stand between them. */
  texts: readonly string[];
  values: readonly SQLInputValue[];
}

type Insert = SQLInputValue | SqlPart;

/** part`account_id = ${id} AND ${otherPart}` */
export function part({ raw: texts }: TemplateStringsArray, ...inserts: Insert[]): SqlPart {
  return inserts.reduce<SqlPart>(
    (whole, insert, index) => {
      const next: SqlPart = isPart(insert) ? insert : { texts: ['', ''], values: [insert] };
      return append(append(whole, next), { texts: [texts[index + 1] ?? ''], values: [] });
    },
    { texts: [texts[0] ?? ''], values: [] },
  );
}

/** Words of our own, such as the names of columns; never anything that somebody sent. */
export const words = (text: string): SqlPart => ({ texts: [text], values: [] });

/** Values one after the other, as in a row. */
export const listOf = ([first = null, ...more]: readonly SQLInputValue[]): SqlPart =>
  more.reduce<SqlPart>((list, value) => part`${list}, ${value}`, part`${first}`);

export const allOf = (conditions: readonly SqlPart[]): SqlPart =>
  conditions.reduce((whole, condition) => part`${whole} AND ${condition}`);

/** What the database's `sql` takes: sql.all(...statement(part)) */
export function statement({ texts, values }: SqlPart): [TemplateStringsArray, ...SQLInputValue[]] {
  return [Object.assign([...texts], { raw: texts }), ...values];
}

function append(one: SqlPart, other: SqlPart): SqlPart {
  const [first = '', ...more] = other.texts;
  const last = one.texts.at(-1) ?? '';
  return {
    texts: [...one.texts.slice(0, -1), last + first, ...more],
    values: [...one.values, ...other.values],
  };
}

function isPart(insert: Insert): insert is SqlPart {
  return typeof insert === 'object' && insert !== null && 'texts' in insert;
}
