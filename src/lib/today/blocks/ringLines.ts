const ONE_LINE = 9;

/** A longer label breaks before its number: "encore", "12 min". */
export function ringLines(label: string): string[] {
  if (label === '') return [];
  const [, before, after] = label.length > ONE_LINE ? (/^(.*\D)\s+(\d.*)$/.exec(label) ?? []) : [];
  return before && after ? [before.trimEnd(), after] : [label];
}
