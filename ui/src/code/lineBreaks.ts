/** A text area knows only line feeds; the shared text may break its lines otherwise. */
export const evenBreaks = (text: string) => text.replace(/\r\n?/g, '\n');

/** Where a place of the shared text stands in the area. */
export const areaOffset = (shared: string, at: number) =>
  shared.includes('\r') ? evenBreaks(shared.slice(0, at)).length : at;

/** The other way round. */
export function sharedOffset(shared: string, at: number): number {
  if (!shared.includes('\r')) return at;
  let offset = 0;
  for (let left = at; left > 0; left -= 1) offset += shared.startsWith('\r\n', offset) ? 2 : 1;
  return offset;
}
