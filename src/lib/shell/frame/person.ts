import type { SessionUser } from '#lib/bridge/api/sessionAnswer.ts';

/** The person's first and last name; the address of somebody who has given none. */
export function nameOf(person: SessionUser | null): string {
  const name = [person?.firstName, person?.lastName].filter(Boolean).join(' ');
  return name || person?.email || '';
}

/**
 * The first letters of the first two words of a name. The marks of other people go by the first and the
 * last word: `initialsOf` of the component package.
 */
export function accountInitials(name: string, locale: string): string {
  const words = name.normalize('NFC').split(/\s+/).filter(Boolean);
  const letters = words.slice(0, 2).map((word) => [...word][0]);
  return letters.join('').toLocaleUpperCase(locale) || '?';
}
