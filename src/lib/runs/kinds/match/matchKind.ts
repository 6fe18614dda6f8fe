import { given, type Payload, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { cutText } from '../../sentences/cutText.ts';
import { callKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** A search for files or in them, and what it found. */
export interface MatchOpCard extends CardBase {
  kind: 'matchop';
  action: SearchAction;
  scope: string;
  regex?: string;
  keywords?: string;
  pattern?: string;
  caseSensitive?: boolean;
  outputMode?: 'files_only' | 'content';
  fileTypes?: string;
  hits: readonly MatchHit[];
  totalHits?: number;
}

type SearchAction = 'grep' | 'glob' | 'ls';

interface MatchHit {
  path: string;
  line?: number;
  snippet?: string;
}

export const matchKind = callKind<RowOf<'matchop'>>({
  cardOf: matchOpOf,
  answered({ action }, { output, failed, facts }) {
    if (failed) return given({ errorMessage: output || undefined });
    const { hits, total } = hitsOf(action, output);
    const totalHits = facts?.matches ?? facts?.total ?? facts?.files ?? total;
    return { hits, ...given({ totalHits, facts }) };
  },
  standing: () => 'search',
});

const ACTIONS = new Map<string, SearchAction>([
  ['Grep', 'grep'],
  ['Glob', 'glob'],
  ['LS', 'ls'],
]);

/** The card of a call that looks for files, or in them. */
function matchOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): MatchOpCard | null {
  const action = ACTIONS.get(toolName);
  const args = recordIn(argsJson);
  if (!action || !args) return null;
  const scope =
    textAt(args, 'scope') ?? textAt(args, 'path') ?? (action === 'ls' ? '/' : undefined);
  if (scope === undefined) return null;
  const caseSensitive = args['case_sensitive'];
  const outputMode = args['output_mode'];
  return {
    kind: 'matchop',
    id,
    timestamp,
    status: 'action',
    action,
    scope,
    hits: [],
    ...given({
      regex: textAt(args, 'regex'),
      keywords: textAt(args, 'keywords'),
      pattern: textAt(args, 'pattern'),
      caseSensitive: typeof caseSensitive === 'boolean' ? caseSensitive : undefined,
      outputMode: outputMode === 'files_only' || outputMode === 'content' ? outputMode : undefined,
      fileTypes: fileTypesOf(args),
    }),
  };
}

function fileTypesOf(args: Payload): string | undefined {
  if (args['recursive'] === true) return 'recursive';
  const types = args['file_types'];
  return Array.isArray(types) ? types.join(',') : textAt(args, 'file_types');
}

const MOST_HITS = 50;
const LONGEST_SNIPPET = 200;

/** "── notes.md (line ~12) ──" stands above the lines around a hit, which itself follows ">>> ". */
const BLOCK = /^── (.+) \(line ~(\d+)\) ──$/;
const BLOCK_HIT = /^>>> (?:\s*\d+:)?/;
const LINE_HIT = /^([^\s:][^:]*):(\d+):(.*)$/;
const LISTED = /^\[(file|dir)\]\s+(.+)$/;

/** The hits in a search's output, read no further than a card shows them. */
export function hitsOf(action: SearchAction, output: string): { hits: MatchHit[]; total?: number } {
  if (output === '') return { hits: [], total: 0 };
  const total = /Found (\d+)/.exec(output)?.[1];
  const hitOf = action === 'grep' ? grepReader() : action === 'ls' ? listedHit : foundHit;
  const hits: MatchHit[] = [];
  for (const line of linesIn(output)) {
    const hit = hitOf(line);
    if (hit) hits.push(hit);
    if (hits.length === MOST_HITS) break;
  }
  return { hits, ...(total !== undefined && { total: Number(total) }) };
}

type HitReader = (line: string) => MatchHit | undefined;

function grepReader(): HitReader {
  let block: { path: string; line: number } | undefined;
  return (text) => {
    const [, blockPath, blockLine] = BLOCK.exec(text) ?? [];
    if (blockPath !== undefined) {
      block = { path: blockPath, line: Number(blockLine) };
      return undefined;
    }
    if (block && text.startsWith('>>> ')) {
      const hit = { ...block, snippet: snippetOf(text.replace(BLOCK_HIT, '')) };
      block = undefined;
      return hit;
    }
    const [, path, line, found = ''] = LINE_HIT.exec(text) ?? [];
    return path === undefined ? undefined : { path, line: Number(line), snippet: snippetOf(found) };
  };
}

function listedHit(line: string): MatchHit | undefined {
  const [, kind, path = ''] = LISTED.exec(line) ?? [];
  if (kind === undefined) return undefined;
  return { path: path.trim(), ...(kind === 'dir' && { snippet: '[dir]' }) };
}

function foundHit(line: string): MatchHit | undefined {
  const path = line.trim();
  return path === '' || path.includes(' ') ? undefined : { path };
}

function snippetOf(text: string): string {
  return cutText(text.trim(), LONGEST_SNIPPET);
}

/** Line by line, so that a large output is not cut up whole. */
function* linesIn(text: string): Generator<string> {
  let from = 0;
  while (from <= text.length) {
    const end = text.indexOf('\n', from);
    const to = end === -1 ? text.length : end;
    yield text.slice(from, to).replace(/\r$/, '');
    from = to + 1;
  }
}
