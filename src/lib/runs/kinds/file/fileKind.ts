import type { FileOp } from '@dovrane/ui/tools/fileOps.ts';
import {
  given,
  isRecord,
  listAt,
  type Payload,
  recordIn,
  textAt,
} from '#lib/bridge/runEvents/payload.ts';
import type { ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';
import { callKind, type Answer } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';
import {
  diffHunksOf,
  editHunk,
  lineNumber,
  linesOf,
  placedAt,
  previewOf,
  type EditHunk,
} from './editHunks.ts';

/** What an agent did with a file. */
export interface FileOpCard extends CardBase {
  kind: 'fileop';
  action: FileOp;
  path: string;
  srcPath?: string;
  targetLine?: number;
  targetLineEnd?: number;
  lines?: number;
  preview?: string;
  additionalLines?: number;
  edits?: readonly EditHunk[];
  /** Why the failed call is not the last word. */
  pendingHint?: string;
}

export const fileKind = callKind<RowOf<'fileop'>>({
  cardOf: fileOpOf,
  answered,
  saysNotRun: (why) => ({ pendingHint: why }),
  standing({ action, facts }) {
    // The person may want the file back, and has to see that it went.
    if (facts?.notOwn) return 'apart';
    if (action === 'list') return 'search';
    return action === 'read' || action === 'stat' ? 'read' : 'step';
  },
});

/** The row leads to the file: it is there, and it is one. */
export function opensFile({ status, action, broughtBackTo }: FileOpCard): boolean {
  const isGone = action === 'delete' && broughtBackTo === undefined;
  return status === 'result' && !isGone && action !== 'list';
}

/** By the tool's name in lower case. */
const ACTIONS = new Map<string, FileOp>([
  ['read', 'read'],
  ['read_file', 'read'],
  ['view', 'read'],
  ['write', 'write'],
  ['write_file', 'write'],
  ['append', 'append'],
  ['edit', 'edit'],
  ['move', 'move'],
  ['move_file', 'move'],
  ['copy_file', 'copy'],
  ['delete', 'delete'],
  ['delete_file', 'delete'],
  ['stat', 'stat'],
  ['file_metadata', 'stat'],
  ['file_exists', 'stat'],
  ['list_dir', 'list'],
]);

/** The card of a call that works on a file; null for other tools, and without a path. */
function fileOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): FileOpCard | null {
  const action = ACTIONS.get(toolName.toLowerCase());
  const args = action && recordIn(argsJson);
  const path = args && pathOf(action, args);
  if (!path) return null;
  const [first, last] = action === 'read' ? [] : listAt(args, 'range');
  return {
    kind: 'fileop',
    id,
    timestamp,
    status: 'action',
    action,
    path,
    ...given({
      srcPath: hasTwoPaths(action) ? textAt(args, 'src') : undefined,
      targetLine: lineNumber(first),
      targetLineEnd: lineNumber(last),
      edits: action === 'edit' ? editsOf(args) : undefined,
    }),
    ...(action === 'write' || action === 'append' ? writtenText(args) : {}),
  };
}

function pathOf(action: FileOp, args: Payload): string | undefined {
  if (hasTwoPaths(action)) return textAt(args, 'dest');
  const path = textAt(args, 'path');
  if (path !== undefined || action !== 'stat') return path;
  const paths = args['paths'];
  const first = typeof paths === 'string' ? paths.split('\n')[0] : listAt(args, 'paths')[0];
  return typeof first === 'string' ? first.trim() : undefined;
}

function hasTwoPaths(action: FileOp): boolean {
  return action === 'move' || action === 'copy';
}

function writtenText(args: Payload) {
  const text = textAt(args, 'text') ?? textAt(args, 'content');
  if (text === undefined) return {};
  const { lines, more } = previewOf(text);
  return { lines: linesOf(text).length, preview: lines.join('\n'), additionalLines: more };
}

function editsOf(args: Payload): EditHunk[] | undefined {
  if (!Array.isArray(args['edits'])) return undefined;
  return listAt(args, 'edits')
    .filter(isRecord)
    .map((edit) => {
      const { find, range } = edit;
      const removed = textAt(edit, 'find') ?? '';
      const added = textAt(edit, 'replace') ?? '';
      const [startLine, endLine] = listAt(edit, 'range');
      const hunk = editHunk({
        removed,
        added,
        deletion: added === '' && removed !== '',
        startLine: lineNumber(startLine),
        endLine: lineNumber(endLine),
      });
      if (typeof find === 'string') return { ...hunk, mode: 'find' };
      return Array.isArray(range) ? { ...hunk, mode: 'range' } : hunk;
    });
}

function answered(
  card: FileOpCard,
  { output, failed, pendingHint, facts, range, editHunks = [], gitDiff = '', toolPath }: Answer,
): Partial<FileOpCard> {
  const path = toolPath && !card.path.startsWith('/') ? toolPath : card.path;
  if (failed) {
    const hint = pendingHint?.(card.action, output);
    return hint === undefined
      ? { path, ...given({ errorMessage: output || undefined }) }
      : { path, status: 'trace', pendingHint: hint };
  }
  const hunks = diffHunksOf(gitDiff, editHunks);
  const place = {
    targetLine: card.targetLine ?? lineNumber(range?.[0]),
    targetLineEnd: card.targetLineEnd ?? lineNumber(range?.[1]),
  };
  return {
    path,
    ...given({ edits: hunks.length > 0 ? hunks : card.edits?.map(placedAt(editHunks)), ...place }),
    ...(facts && reported(card.action, facts, place)),
  };
}

/** What the tool reports; for a file that was read, that says which lines they were. */
function reported(
  action: FileOp,
  facts: ToolFacts,
  place: Pick<FileOpCard, 'targetLine' | 'targetLineEnd'>,
): Partial<FileOpCard> {
  const [targetLine, targetLineEnd] = facts.range ?? [];
  const counts = action === 'read' || action === 'write' || action === 'append';
  return {
    facts,
    ...(action === 'read' ? { targetLine, targetLineEnd } : place),
    lines: counts ? facts.lines || undefined : undefined,
  };
}
