import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import { MEMORY_NAME_MAX } from '../model.ts';

/** What a person types, in the form that links need: "Ma classe" gives "ma-classe". */
export function typedMemoryName(typed: string): string {
  return foldDiacritics(typed)
    .replaceAll('ß', 'ss')
    .replaceAll('œ', 'oe')
    .replaceAll('æ', 'ae')
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replace(/^-/, '')
    .slice(0, MEMORY_NAME_MAX);
}

/** The same once the person is done: no hyphen waits for another word. */
export const memoryNameOf = (typed: string): string => typedMemoryName(typed).replace(/-$/, '');
