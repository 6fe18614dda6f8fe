/**
 * Whether a path fits a pattern: "*" stands for any letters of a name, "**" for any folders. The time
 * it takes stays small whatever the pattern, which a regular expression cannot promise.
 */
export function matchesGlob(path: string, pattern: string): boolean {
  return fits(path.split('/'), pattern.split('/'), '**', (name, wanted) =>
    fits([...name], [...wanted], '*', Object.is),
  );
}

function fits(
  items: readonly string[],
  pattern: readonly string[],
  star: string,
  isLike: (item: string, part: string) => boolean,
): boolean {
  let item = 0;
  let part = 0;
  /** The latest star, and where what follows it was last looked for: no earlier star needs another try. */
  let latest = -1;
  let tried = 0;
  while (item < items.length) {
    const wanted = pattern[part];
    if (wanted === star) {
      latest = part;
      tried = item;
      part += 1;
    } else if (wanted !== undefined && isLike(items[item] ?? '', wanted)) {
      item += 1;
      part += 1;
    } else if (latest >= 0) {
      tried += 1;
      item = tried;
      part = latest + 1;
    } else return false;
  }
  return pattern.slice(part).every((rest) => rest === star);
}
