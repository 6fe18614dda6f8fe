/** Names that tell things apart: one that is missing, or stands twice, becomes the thing's place, counted from 1. */
export function ownNames(names: readonly string[]): string[] {
  const counts = new Map<string, number>();
  for (const name of names) counts.set(name, (counts.get(name) ?? 0) + 1);
  return names.map((name, at) => {
    if (name && counts.get(name) === 1) return name;
    let own = `${at + 1}`;
    while (counts.has(own)) own = `#${own}`;
    return own;
  });
}
