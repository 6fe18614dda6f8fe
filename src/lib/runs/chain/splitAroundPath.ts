/** Lines after a path: ":12", ":12-40", ":12-EOF". */
const LINES = /^:\d+(?:-(?:\d+|EOF))?/;
const PATH_START = /[\p{L}\d/._\-…]*$/u;

/**
 * Finds the file in a text that names it, whole or by its end, with the folders and the lines that stand
 * beside it there. Null when the text does not name it.
 */
export function splitAroundPath(
  text: string,
  { path }: { path: string },
): { before: string; path: string; after: string } | null {
  const whole = text.indexOf(path);
  if (path !== '' && whole !== -1) return cut(text, whole, whole + path.length);
  const name = path.split('/').at(-1);
  const at = name ? text.indexOf(name) : -1;
  if (!name || at === -1) return null;
  const folders = PATH_START.exec(text.slice(0, at))?.[0] ?? '';
  return cut(text, at - folders.length, at + name.length);
}

function cut(text: string, from: number, to: number) {
  const end = to + (LINES.exec(text.slice(to))?.[0].length ?? 0);
  return { before: text.slice(0, from), path: text.slice(from, end), after: text.slice(end) };
}
