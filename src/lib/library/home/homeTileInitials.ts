import { initialsOf } from '@dovrane/ui/text/initialsOf.ts';

/** One letter for a name of one word, else those of a person's name. */
export function homeTileInitials(name: string): string {
  const words = name.trim().split(/\s+/);
  const initials = initialsOf(name);
  return words.length > 1 ? initials : initials.slice(0, 1);
}
