/**
 * Whether the values of a call can all be read to the letter at the end of one of the lines. What a line would draw
 * otherwise than it is, such as a break or two spaces, can't.
 */
export function saysAll(
  params: Readonly<Record<string, unknown>>,
  lines: readonly string[],
): boolean {
  return Object.values(params).every(
    (value) =>
      typeof value === 'string' &&
      PLAIN.test(value) &&
      lines.some((line) => line.endsWith(` · ${value}`)),
  );
}

const PLAIN = /^[\p{L}\p{N}\p{P}\p{S}]+(?: [\p{L}\p{N}\p{P}\p{S}]+)*$/u;
