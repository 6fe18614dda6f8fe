import { given } from '#lib/bridge/runEvents/payload.ts';

/** One place of an edited file; lines count from 1 and are those before the change. */
export interface EditHunk {
  /** The first lines of what was removed, and of what was added. */
  findLines: readonly string[];
  replaceLines: readonly string[];
  /** How many lines the previews leave out. */
  findExtraLines?: number;
  replaceExtraLines?: number;
  findFull: string;
  replaceFull: string;
  deletion: boolean;
  startLine?: number;
  endLine?: number;
  mode?: 'find' | 'range';
}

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

/** The tool knows where in the file an edit took place. */
export function placedAt(places: readonly HunkPlace[]) {
  return (edit: EditHunk, index: number): EditHunk => ({
    ...edit,
    ...given({
      startLine: lineNumber(places[index]?.startLine),
      endLine: lineNumber(places[index]?.endLine),
    }),
  });
}

/** A card shows so many lines of a text; who wants more opens the file. */
const PREVIEW_LINES = 8;

interface Preview {
  lines: string[];
  /** How many lines it leaves out. */
  more: number;
}

export function previewOf(text: string): Preview {
  const lines = linesOf(text);
  return {
    lines: lines.slice(0, PREVIEW_LINES),
    more: Math.max(0, lines.length - PREVIEW_LINES),
  };
}

/** A break at the end belongs to the last line and begins no other. */
export function linesOf(text: string): string[] {
  if (text === '') return [];
  return (text.endsWith('\n') ? text.slice(0, -1) : text).split('\n');
}

interface Change {
  removed: string;
  added: string;
  deletion: boolean;
  startLine?: number | undefined;
  endLine?: number | undefined;
}

/** One place of an edit, with the beginnings of what was removed and added. */
export function editHunk({ removed, added, deletion, startLine, endLine }: Change): EditHunk {
  const find = previewOf(removed);
  const replace = previewOf(added);
  return {
    findLines: find.lines,
    replaceLines: replace.lines,
    findFull: removed,
    replaceFull: added,
    deletion,
    ...given({
      findExtraLines: find.more || undefined,
      replaceExtraLines: replace.more || undefined,
      startLine: lineNumber(startLine),
      endLine: lineNumber(endLine),
    }),
  };
}

/** Lines count from 1; anything less names none. */
export function lineNumber(value: unknown): number | undefined {
  return typeof value === 'number' && value > 0 ? value : undefined;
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
