/** Of values that differ, there is none in common. */
export function common<Value>(values: readonly Value[]): {
  value: Value | undefined;
  mixed: boolean;
} {
  const mixed = new Set(values).size > 1;
  return { value: mixed ? undefined : values[0], mixed };
}

/** The usual choices, and the one that is there. */
export const withCurrent = (
  choices: readonly number[],
  current: number | undefined,
): readonly number[] =>
  current ? [...new Set([...choices, current])].toSorted((a, b) => a - b) : choices;
