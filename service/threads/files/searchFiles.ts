import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { placeOfContent } from '../../common/contents.ts';
import { readWholeFile } from '../../reading/fileReader.ts';
import type { StoredFile } from '../threadFiles.ts';
import { isPlainText } from '../isPlainText.ts';
import { hitsIn, hitsInFile, LONGEST_AT_ONCE, searchLongText, type Hits } from './longText.ts';
import { kindOf } from './openedFile.ts';
import { WHY_UNREAD } from './readFile.ts';

/** More lines help nobody: other words do. */
const MOST_SHOWN = 200;

const MOST_NAMED = 50;

interface Searched extends Partial<Hits> {
  path: string;
  /** Why it, or a part of it, was left out. */
  leftOut?: string;
}

/** Finds the lines in which some words stand, also in documents, and names what it could not search. */
export function searchFiles(
  call: ActingCall,
  files: readonly StoredFile[],
  words: string,
): ToolResult | Promise<ToolResult> {
  const { service } = call;
  const size = files.reduce((sum, file) => sum + file.size, 0);
  const isShort = size <= LONGEST_AT_ONCE && files.every((file) => isPlainText(service, file));
  if (!isShort) return searchBeside(call, files, words);
  return tell(
    files.map(({ path, sha256 }) => {
      return { path, ...hitsInFile(placeOfContent(service, sha256), words, MOST_SHOWN) };
    }),
  );
}

async function searchBeside(
  call: ActingCall,
  files: readonly StoredFile[],
  words: string,
): Promise<ToolResult> {
  const searched: Searched[] = [];
  for (const file of files) {
    if (call.stopped.aborted) break;
    searched.push({ path: file.path, ...(await searchFile(call, file, words)) });
  }
  return tell(searched);
}

async function searchFile(
  { service, stopped }: ActingCall,
  file: StoredFile,
  words: string,
): Promise<Omit<Searched, 'path'>> {
  const place = placeOfContent(service, file.sha256);
  if (isPlainText(service, file)) {
    if (file.size <= LONGEST_AT_ONCE) return hitsInFile(place, words, MOST_SHOWN);
    const found = await searchLongText(stopped, place, words, MOST_SHOWN);
    return found.ok ? found.answer : { leftOut: WHY_UNREAD.unreadable };
  }
  const kind = kindOf(file.path);
  if (kind === 'picture' || kind === 'film' || kind === 'sound')
    return { leftOut: `is a ${kind}.` };
  const read = await readWholeFile(service, file.sha256, stopped);
  if (!read.ok) return { leftOut: WHY_UNREAD[read.code] };
  const lines = read.lines.map((text, at) => ({ text, line: at + 1 }));
  const { hits, matches } = hitsIn(lines, words, MOST_SHOWN);
  return {
    matches,
    hits: hits.map((hit) => {
      const part = read.parts.findLast(({ line }) => line <= hit.line);
      return { ...hit, ...(part && { on: `${part.kind} ${part.name}` }) };
    }),
    ...(read.isBeginning && { leftOut: WHY_UNREAD.truncated }),
  };
}

function tell(searched: readonly Searched[]): ToolResult {
  const found = searched.filter(({ matches = 0 }) => matches > 0);
  const matches = found.reduce((sum, file) => sum + (file.matches ?? 0), 0);
  const blocks = found.flatMap(({ path, hits = [] }) =>
    hits.map(({ line, text, on }) => {
      return `── ${path} (line ~${line}${on ? `, ${on}` : ''}) ──\n>>> ${line}: ${text}`;
    }),
  );
  const leftOut = searched.flatMap(({ path, leftOut }) => (leftOut ? `- ${path} ${leftOut}` : []));
  const output = [
    `Found ${matches} matches in ${found.length} files.`,
    ...blocks.slice(0, MOST_SHOWN),
    ...(matches > Math.min(blocks.length, MOST_SHOWN)
      ? [`Only the first ${Math.min(blocks.length, MOST_SHOWN)} are shown. Search for more words.`]
      : []),
    ...(leftOut.length > 0
      ? ['Not searched, or not wholly:', ...leftOut.slice(0, MOST_NAMED)]
      : []),
    ...(leftOut.length > MOST_NAMED ? [`- and ${leftOut.length - MOST_NAMED} more.`] : []),
  ].join('\n');
  return { ok: true, output, facts: { matches, files: found.length } };
}
