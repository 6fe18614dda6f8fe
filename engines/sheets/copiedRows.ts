/** Cells as programs hand them over: between tabs, and in quotes where they hold tabs or lines themselves. */
export function copiedRows(text: string): string[][] {
  const rows: string[][] = [[]];
  const parts = text
    .replaceAll(/\r\n?/g, '\n')
    .replace(/\n$/, '')
    .matchAll(/(?:"((?:[^"]|"")*)"(?=[\t\n]|$)|([^\t\n]*))(\t|\n|$)/g);
  for (const [, quoted, plain = '', end] of parts) {
    rows.at(-1)?.push(quoted?.replaceAll('""', '"') ?? plain);
    if (end === '') break;
    if (end !== '\t') rows.push([]);
  }
  return rows;
}
