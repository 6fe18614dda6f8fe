import type { EditHunk } from '../rules/opCard.ts';
import { editHunk, lineNumber } from './editHunk.ts';

/** Where an edit began and ended, as the tool says it. */
export interface HunkPlace {
  startLine?: number;
  endLine?: number;
}

const HEADER = /^@@ -(\d+)(?:,(\d+))? \+\d+(?:,(\d+))? @@/;

/** The places that a unified diff changes; `places` says for each where it is, where that is known. */
export function diffHunksOf(diff: string, places: readonly HunkPlace[] = []): EditHunk[] {
  if (diff === '') return [];
  return diff.split(/\n(?=@@ )/).flatMap((piece, index) => {
    const [header = '', ...body] = piece.split('\n');
    const [matched, start, oldCount = '1', newCount = '1'] = HEADER.exec(header) ?? [];
    if (matched === undefined) return [];
    const { removed, added, leading } = changesIn(body, Number(oldCount), Number(newCount));
    const oldStart = Number(start);
    const first = oldStart > 0 ? oldStart + leading : 0;
    const place = places[index];
    return editHunk({
      removed: textOf(removed),
      added: textOf(added),
      deletion: added.length === 0,
      startLine: lineNumber(place?.startLine) ?? first,
      endLine: lineNumber(place?.endLine) ?? first + Math.max(0, removed.length - 1),
    });
  });
}

/** An empty line at the end keeps its break, without which it would be none. */
function textOf(lines: readonly string[]): string {
  return lines.join('\n') + (lines.at(-1) === '' ? '\n' : '');
}

/**
 * Sorts the lines of a hunk. As long as the header's counts last, the first character alone decides:
 * a removed line may itself begin with "--". What follows may be the names of the next file.
 */
function changesIn(body: readonly string[], oldCount: number, newCount: number) {
  const removed: string[] = [];
  const added: string[] = [];
  let leading = 0;
  let oldLeft = oldCount;
  let newLeft = newCount;
  for (const line of body) {
    const inside = oldLeft > 0 || newLeft > 0;
    if (line.startsWith('-') && (inside || !line.startsWith('---'))) {
      removed.push(line.slice(1));
      oldLeft -= 1;
    } else if (line.startsWith('+') && (inside || !line.startsWith('+++'))) {
      added.push(line.slice(1));
      newLeft -= 1;
    } else if (inside && !line.startsWith('\\')) {
      if (removed.length + added.length === 0) leading += 1;
      oldLeft -= 1;
      newLeft -= 1;
    }
  }
  return { removed, added, leading };
}
