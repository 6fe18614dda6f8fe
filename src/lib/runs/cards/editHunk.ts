import { given } from '../events/payload.ts';
import type { EditHunk } from '../rules/opCard.ts';

/** A card shows so many lines of a text; who wants more opens the file. */
const PREVIEW_LINES = 8;

export interface Preview {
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
