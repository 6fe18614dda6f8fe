import { changesOf } from '../together/changesOf.ts';
import type { Delta } from '../together/loro.ts';
import { linesOf, wordsOf } from './mergeTexts.ts';

/** What makes one text of another, by lines and within them by words: carets and comments hold on to what stays. */
export function editsBetween(from: string, to: string): Delta<string>[] {
  const lines = linesOf(from);
  const edits: Delta<string>[] = [];
  let at = 0;
  for (const change of changesOf(lines, linesOf(to))) {
    const kept = lines.slice(at, change.from).join('').length;
    if (kept > 0) edits.push({ retain: kept });
    edits.push(...wordEdits(change.gone.join(''), change.put.join('')));
    at = change.from + change.gone.length;
  }
  return edits;
}

function wordEdits(from: string, to: string): Delta<string>[] {
  const words = wordsOf(from);
  const edits: Delta<string>[] = [];
  let at = 0;
  for (const { from: start, gone, put } of changesOf(words, wordsOf(to))) {
    const kept = words.slice(at, start).join('').length;
    if (kept > 0) edits.push({ retain: kept });
    if (put.length > 0) edits.push({ insert: put.join('') });
    if (gone.length > 0) edits.push({ delete: gone.join('').length });
    at = start + gone.length;
  }
  const rest = words.slice(at).join('').length;
  return rest > 0 ? [...edits, { retain: rest }] : edits;
}
