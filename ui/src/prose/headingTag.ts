/** The tag of a heading in a text that stands under a heading of the given level. */
export function headingTag(depth: number, headingLevel: number): `h${number}` {
  const above = Math.min(5, Math.max(1, Math.trunc(headingLevel)));
  return `h${Math.min(6, above + Math.max(1, depth))}`;
}
