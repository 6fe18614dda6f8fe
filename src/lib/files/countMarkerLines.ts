/** How many lines a unified diff adds, and how many it removes. */
export function countMarkerLines(diff: string): { added: number; removed: number } {
  // The names of the files stand before the first change, and begin like one.
  const lines = diff.replace(/^[^]*?(?=^@@)/m, '').split('\n');
  const count = (sign: string) => lines.filter((line) => line.startsWith(sign)).length;
  return { added: count('+'), removed: count('-') };
}
