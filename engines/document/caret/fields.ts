import type { FormFieldRecord } from '../records.ts';

/**
 * The form field in which one writes. At its edge a caret can be inside or outside: it counts as inside in the field that
 * it was in before.
 */
export function fieldAt(
  fields: readonly FormFieldRecord[],
  [start, end]: readonly [number, number],
  remembered: string | null,
): FormFieldRecord | undefined {
  const around = fields.filter(({ from, to }) => from <= start && end <= to);
  return (
    around.find(({ from, to }) => start !== end || (from < start && start < to)) ??
    around.find(({ key }) => key === remembered)
  );
}

/** What a step to the side does at the edge of a field: it only goes in or out. */
export function crossedField(
  fields: readonly FormFieldRecord[],
  current: FormFieldRecord | undefined,
  at: number,
  direction: 'left' | 'right',
): { key: string | null } | undefined {
  const isRight = direction === 'right';
  if (current) return (isRight ? current.to : current.from) === at ? { key: null } : undefined;
  const entered = fields.find(({ from, to }) => (isRight ? from : to) === at);
  return entered && { key: entered.key };
}
