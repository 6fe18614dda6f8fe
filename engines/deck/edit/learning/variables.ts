import { listIn, recordIn, textIn } from '../../../lessons/kinds/members.ts';
import { recordsOf } from '../now/learningNow.ts';
import type { DeckWriter } from '../writer.ts';
import { putRecord } from './records.ts';
import { rulesNow } from './rules.ts';

/** "number", "text", "bool" or "list". False where one of that name is there, or it has none. */
export function addVariable(
  writer: DeckWriter,
  name: string,
  kind: string,
  initial: string,
): boolean {
  const isThere = recordsOf(writer, 'vars').some((one) => one['name'] === name);
  if (name === '' || isThere) return false;
  putRecord(writer, 'vars', { name, kind, initial });
  return true;
}

/** How many rules read or change a variable. */
export const rulesWith = (writer: DeckWriter, name: string): number =>
  rulesNow(writer).filter(({ conditions, actions }) =>
    [...listIn(conditions), ...listIn(actions)].some((one) => speaksOf(one, name)),
  ).length;

function speaksOf(one: unknown, name: string): boolean {
  if (Array.isArray(one)) return one.some((item) => speaksOf(item, name));
  const record = recordIn(one);
  return (
    [name, `${name}.length`].includes(textIn(record['name'])) ||
    Object.values(record).some((member) => typeof member === 'object' && speaksOf(member, name))
  );
}
