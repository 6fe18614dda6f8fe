/** Up to two letters: Ada Byron gives AB, Ada gives AD. */
export function initialsOf(name: string): string {
  // Composed, so that an accent never counts as a letter of its own.
  const words = name.normalize('NFC').trim().split(/\s+/);
  const [first = '', second = ''] = words[0] ?? '';
  const last = words.length > 1 ? words.at(-1) : undefined;
  const [other = ''] = last ?? second;
  return (first + other).toLocaleUpperCase();
}
