export interface MentionPart {
  readonly text: string;
  /** An "@" with a known name. */
  readonly mention: boolean;
}

/** Splits a comment where people and agents are mentioned; the longest name that fits wins. */
export function mentionParts(text: string, names: readonly string[]): MentionPart[] {
  const known = [...new Set(names)]
    .filter((name) => name.trim() !== '')
    .toSorted((a, b) => b.length - a.length);
  const parts: MentionPart[] = [];
  let plainFrom = 0;
  const closePlain = (to: number) => {
    if (to > plainFrom) parts.push({ text: text.slice(plainFrom, to), mention: false });
  };
  for (let at = text.indexOf('@'); at >= 0; at = text.indexOf('@', Math.max(at + 1, plainFrom))) {
    const name = known.find((name) => text.startsWith(name, at + 1));
    if (name === undefined) continue;
    closePlain(at);
    parts.push({ text: `@${name}`, mention: true });
    plainFrom = at + 1 + name.length;
  }
  closePlain(text.length);
  return parts;
}
