/** What somebody typed into a cell. */
export type TypedCell =
  | { kind: 'empty' }
  | { kind: 'formula'; formula: string }
  | { kind: 'number'; value: string }
  | { kind: 'boolean'; value: boolean }
  | { kind: 'text'; value: string };

const NUMBER = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?$/i;

/** As files write numbers: with a point, and nothing between thousands. */
export function typedCell(input: string): TypedCell {
  if (input === '') return { kind: 'empty' };
  if (input.startsWith('=') && input.length > 1)
    return { kind: 'formula', formula: input.slice(1) };
  const text = input.trim();
  const number = NUMBER.test(text) ? Number(text) : Number.NaN;
  if (Number.isFinite(number)) return { kind: 'number', value: String(number) };
  const upper = text.toUpperCase();
  if (upper === 'TRUE' || upper === 'FALSE') return { kind: 'boolean', value: upper === 'TRUE' };
  return { kind: 'text', value: input };
}
