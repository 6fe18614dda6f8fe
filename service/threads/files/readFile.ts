import type { SourceError } from '#lib/knowledge/channels.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { placeOfContent } from '../../common/contents.ts';
import { readWholeFile, type FilePart, type WholeText } from '../../reading/fileReader.ts';
import { findFile, readText, type StoredFile } from '../threadFiles.ts';
import { isPlainText } from '../isPlainText.ts';
import { LONGEST_AT_ONCE, readSomeLines } from './longText.ts';
import { kindOf } from './openedFile.ts';
import { viewFile } from './viewFile.ts';

/** In letters. Of a longer text an agent gets the beginning, and reads on in parts. */
const MOST_READ = 50_000;
export interface Wanted {
  /** The first and the last line. */
  range?: readonly number[] | undefined;
  /** One page, slide or sheet. */
  part?: string | undefined;
}

/** What a file of the conversation says, whole or in part. */
export function readFile(
  call: ActingCall,
  path: string,
  wanted: Wanted,
): ToolResult | Promise<ToolResult> {
  const { service, run } = call;
  const file = findFile(service, run, path);
  if (!file) return { ok: false, output: `There is no file ${path}.` };
  const kind = kindOf(path);
  if (kind === 'picture' || kind === 'film' || kind === 'sound') return viewFile(call, path);
  if (!isPlainText(service, file)) return readDocument(call, file, wanted);
  if (file.size > LONGEST_AT_ONCE) return readLongText(call, file, wanted);
  const text = readText(service, run, path) ?? '';
  const lines = text.replace(/\n$/, '').split('\n');
  const isWhole = !wanted.range && text.length <= MOST_READ;
  return isWhole
    ? { ok: true, output: text, facts: factsOf(text === '' ? 0 : lines.length) }
    : someOf(lines, wanted.range);
}

async function readLongText(
  { service, stopped }: ActingCall,
  { path, sha256 }: StoredFile,
  { range: [first = 1, last = Number.MAX_SAFE_INTEGER] = [] }: Wanted,
): Promise<ToolResult> {
  const place = placeOfContent(service, sha256);
  const read = await readSomeLines(stopped, place, [first, last], MOST_READ);
  if (!read.ok) return { ok: false, output: `${path} cannot be read.` };
  return told(read.answer.text, [first, read.answer.last], last, read.answer.lines);
}

async function readDocument(
  call: ActingCall,
  { path, sha256 }: StoredFile,
  { range, part }: Wanted,
): Promise<ToolResult> {
  const read = await readWholeFile(call.service, sha256, call.stopped);
  if (!read.ok) return { ok: false, output: `${path} ${WHY_UNREAD[read.code]}` };
  const { lines, parts } = read;
  if (lines.length === 0) return { ok: false, output: `${path} ${WHY_UNREAD.no_text}` };
  if (part === undefined) return someOf(lines, range, parts);
  const wanted = findPart(read, part);
  const next = wanted && parts[parts.indexOf(wanted) + 1];
  return wanted
    ? someOf(lines, [wanted.line, next ? next.line - 2 : lines.length], parts)
    : { ok: false, output: `${path} has no “${part}”. ${partsText(parts)}` };
}

/** Agents also write "Page 12" and "p. 12". */
function findPart({ parts }: WholeText, wanted: string): FilePart | undefined {
  const name = wanted.trim().toLowerCase();
  const [number] = /\d+$/.exec(name) ?? [];
  return (
    parts.find((one) => one.name.toLowerCase() === name) ??
    parts.find(({ kind, name }) => kind !== 'sheet' && name === number)
  );
}

function partsText(parts: readonly FilePart[]): string {
  const [first, last] = [parts[0], parts.at(-1)];
  if (!first || !last) return 'It has no pages: name lines instead.';
  if (first.kind !== 'sheet') return `It has text on ${first.kind}s ${first.name} to ${last.name}.`;
  return `Its sheets are: ${parts.map(({ name }) => name).join(', ')}.`;
}

/** As many of the wanted lines as an agent gets at once. */
function someOf(
  lines: readonly string[],
  [first = 1, last = lines.length]: readonly number[] = [],
  parts: readonly FilePart[] = [],
): ToolResult {
  const wanted = lines.slice(first - 1, last);
  let length = 0;
  const most = wanted.findIndex((line) => (length += line.length + 1) > MOST_READ);
  // Of a single long line there is at least the beginning.
  const shown = most < 0 ? wanted : wanted.slice(0, Math.max(most, 1));
  const text = shown.join('\n').slice(0, MOST_READ);
  return told(text, [first, first + shown.length - 1], last, lines.length, parts);
}

/** Says where to go on when there is more than was wanted at once. */
function told(
  text: string,
  [first, last]: readonly [number, number],
  wanted: number,
  lines: number,
  parts: readonly FilePart[] = [],
): ToolResult {
  const facts = factsOf(lines, [first, Math.min(last, lines)]);
  if (last >= Math.min(wanted, lines)) return { ok: true, output: text, facts };
  const at = parts.findLast(({ line }) => line <= last);
  const end = parts.at(-1);
  const all = at?.kind === 'sheet' ? '' : ` of ${end?.name}`;
  const place = at ? `, up to ${at.kind} ${at.name}${all}` : '';
  const more = `(Lines ${first} to ${last} of ${lines}${place}. Read on from line ${last + 1}.)`;
  return { ok: true, output: `${more}\n${text}`, facts };
}

const factsOf = (lines: number, range: readonly number[] = [1, lines]) => ({ lines, range });

/** Behind the name of a file. */
export const WHY_UNREAD: Readonly<Record<SourceError, string>> = {
  protected: 'is protected by a password. Only the person can take that away.',
  no_text: 'holds no text. Its pages may be pictures.',
  too_large: 'is too large to be read.',
  unsupported: 'is a kind of file in which no text can be read.',
  unreadable: 'cannot be read: it is damaged, or holds more than can be read here.',
  truncated: 'can be read at its beginning only.',
};
