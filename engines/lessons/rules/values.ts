import { flagIn, recordIn, textIn } from '../kinds/members.ts';

/** What a variable holds. A list is one text, with commas between its items. */
export type VarValue = number | string | boolean;

export interface Variables {
  get(name: string): VarValue | undefined;
  set(name: string, value: VarValue): void;
}

/** What the variables of a deck begin with, by their names. */
export function initialValues(declared: readonly unknown[]): Record<string, VarValue> {
  return Object.fromEntries(
    declared.map(recordIn).flatMap(({ name, kind, initial }): [string, VarValue][] => {
      const text = textIn(initial);
      if (kind === 'number') return [[textIn(name), finite(text) ?? 0]];
      return [[textIn(name), kind === 'bool' ? flagIn(text) : text]];
    }),
  );
}

export const itemsIn = (value: VarValue | undefined): string[] =>
  `${value ?? ''}`.split(',').flatMap((item) => item.trim() || []);

/** "eq", "ne", "lt", "le", "gt" or "ge". Only numbers are more or less than others. */
export function compareValue(
  value: VarValue | undefined,
  comparison: string,
  operand: string,
): boolean {
  if (typeof value === 'boolean') return compareEqual(value, comparison, flagIn(operand));
  const [a, b] = [finite(value), finite(operand)];
  if (a === undefined || b === undefined)
    return compareEqual(`${value ?? ''}`, comparison, operand);
  switch (comparison) {
    case 'lt':
      return a < b;
    case 'le':
      return a <= b;
    case 'gt':
      return a > b;
    case 'ge':
      return a >= b;
    default:
      return compareEqual(a, comparison, b);
  }
}

const compareEqual = <Value>(one: Value, comparison: string, other: Value) =>
  comparison === 'eq' ? one === other : comparison === 'ne' && one !== other;

/** "assign", "add", "sub" or "mul". What is no number cannot be reckoned with, and stays. */
export function applyVarOp(name: string, op: string, operand: string, variables: Variables): void {
  const assigned = finite(operand);
  if (op === 'assign') {
    variables.set(name, assigned ?? operand);
    return;
  }
  const [now, by] = [Number(variables.get(name)), Number(operand)];
  const results: Readonly<Record<string, number>> = { add: now + by, sub: now - by, mul: now * by };
  const result = results[op];
  if (result !== undefined && Number.isFinite(result)) variables.set(name, result);
}

/** Nothing for blanks, and for what is no number. */
function finite(value: VarValue | undefined): number | undefined {
  const read = typeof value === 'string' && value.trim() === '' ? undefined : value;
  return read !== undefined && Number.isFinite(Number(read)) ? Number(read) : undefined;
}
