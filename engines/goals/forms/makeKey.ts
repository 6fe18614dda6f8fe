/** A short key that the same text always gets, and the next free one when that is taken. */
export function makeKey(prefix: string, text: string, taken: ReadonlySet<string>): string {
  const key = `${prefix}${hashOf(text.toLowerCase()).toString(36)}`;
  let free = key;
  for (let n = 2; taken.has(free); n += 1) free = `${key}-${n}`;
  return free;
}

/** Makes keys for what has none yet, each different from those before. */
export function keyMaker(taken: Iterable<string>): (prefix: string, text: string) => string {
  const known = new Set(taken);
  return (prefix, text) => {
    const key = makeKey(prefix, text, known);
    known.add(key);
    return key;
  };
}

/** FNV-1a with 32 bits. */
function hashOf(text: string): number {
  let hash = 2_166_136_261;
  for (let at = 0; at < text.length; at += 1)
    hash = Math.imul(hash ^ text.charCodeAt(at), 16_777_619);
  return hash >>> 0;
}
