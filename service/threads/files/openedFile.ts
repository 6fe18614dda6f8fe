import { buffer } from 'node:stream/consumers';
import { decodeText, type DecodedText } from '#lib/core/files/decodeText.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { ActingCall } from '../../area/tool.ts';
import { streamContent } from '../../common/contents.ts';
import { phrasesIn, plainWords } from '../tables/phrases.ts';
import { readTable, type Table } from '../tables/readTable.ts';
import { findFile, type StoredFile } from '../threadFiles.ts';
import { BROKEN, EMPTY, MISSING, OTHER_KIND, TOO_LARGE } from './viewWords.ts';

/** Larger files would take the memory that everybody shares. */
export const MOST_BYTES = 20_000_000;

const KINDS = [
  ['table', /\.(?:csv|tsv)$/i],
  ['text', /\.(?:md|markdown|txt)$/i],
  ['slides', /\.pptx$/i],
  ['picture', /\.(?:jpe?g|png|webp|gif|avif|tiff?|svg)$/i],
] as const;

/** What tools can read, by the name of the file. */
export type FileKind = (typeof KINDS)[number][0];

/** A step on the way to a file: what it gives, or why there is nothing, for the person. */
export type Opened<What> = { ok: true; what: What } | Refused;
interface Refused {
  ok: false;
  output: string;
}

export function kindOf(path: string): FileKind | undefined {
  return KINDS.find(([, names]) => names.test(path))?.[0];
}

export function nameOf(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1);
}

/** A file of one of these kinds. */
export function openFile(
  { service, run }: ActingCall,
  path: string,
  kinds: readonly FileKind[],
): Opened<StoredFile & { kind: FileKind }> {
  const say = phrasesIn(run.locale);
  const name = plainWords(nameOf(path));
  const file = findFile(service, run, path);
  if (!file) return { ok: false, output: say(MISSING, { name: path }) };
  const kind = kindOf(path);
  if (!kind || !kinds.includes(kind)) return { ok: false, output: say(OTHER_KIND, { name }) };
  if (file.size === 0) return { ok: false, output: say(EMPTY, { name }) };
  return { ok: true, what: { ...file, kind } };
}

export async function openText(
  { service, run }: ActingCall,
  file: StoredFile,
): Promise<Opened<DecodedText>> {
  const say = phrasesIn(run.locale);
  const name = plainWords(nameOf(file.path));
  if (file.size > MOST_BYTES) return tooLarge(run, file);
  let what;
  try {
    what = decodeText(await buffer(streamContent(service, file.sha256)));
  } catch (error) {
    console.error(`The file ${file.path} cannot be read:`, error);
  }
  return what ? { ok: true, what } : { ok: false, output: say(BROKEN, { name }) };
}

export function tooLarge(
  { locale }: ActingCall['run'],
  { path, size }: Pick<StoredFile, 'path' | 'size'>,
): Refused {
  const about = {
    name: plainWords(nameOf(path)),
    size: formatBytes(size, locale),
    most: formatBytes(MOST_BYTES, locale),
  };
  return { ok: false, output: phrasesIn(locale)(TOO_LARGE, about) };
}

export async function openTable(call: ActingCall, path: string): Promise<Opened<Table>> {
  const opened = openFile(call, path, ['table']);
  return opened.ok ? await tableIn(call, opened.what) : opened;
}

export async function tableIn(call: ActingCall, file: StoredFile): Promise<Opened<Table>> {
  const text = await openText(call, file);
  if (!text.ok) return text;
  const what = await readTable(text.what, call.stopped);
  if (what) return { ok: true, what };
  const name = plainWords(nameOf(file.path));
  return { ok: false, output: phrasesIn(call.run.locale)(EMPTY, { name }) };
}
