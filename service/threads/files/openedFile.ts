import { buffer } from 'node:stream/consumers';
import { decodeText, type DecodedText } from '#lib/core/files/decodeText.ts';
import type { SourceError } from '#lib/knowledge/channels.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { Words } from '../../area/scenario.ts';
import type { ActingCall } from '../../area/tool.ts';
import { streamContent } from '../../common/contents.ts';
import { LARGEST_READ } from '../../reading/fileReader.ts';
import { phrasesIn, plainWords } from '../tables/phrases.ts';
import { readTable, type Table } from '../tables/readTable.ts';
import { findFile, type StoredFile } from '../threadFiles.ts';
import { BROKEN, EMPTY, MISSING, NO_TEXT, OTHER_KIND, PROTECTED, TOO_LARGE } from './viewWords.ts';

/** Larger files would take the memory that everybody shares. */
const MOST_BYTES = 20_000_000;

const KINDS = [
  ['table', /\.(?:csv|tsv)$/i],
  ['text', /\.(?:md|markdown|txt|log)$/i],
  ['document', /\.(?:pdf|docx|odt|xlsx|ods|pptx|odp)$/i],
  ['picture', /\.(?:jpe?g|png|webp|gif|avif|tiff?|svg)$/i],
  ['film', /\.(?:mp4|m4v|mov|webm|mkv)$/i],
  ['sound', /\.(?:mp3|m4a|aac|wav|ogg|oga|opus|flac)$/i],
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

/** A file of one of these kinds, or of any that can be read. */
export function openFile(
  { service, run }: ActingCall,
  path: string,
  kinds?: readonly FileKind[],
): Opened<StoredFile & { kind: FileKind }> {
  const say = phrasesIn(run.locale);
  const name = plainWords(nameOf(path));
  const file = findFile(service, run, path);
  if (!file) return { ok: false, output: say(MISSING, { name: path }) };
  const kind = kindOf(path);
  if (!kind || (kinds && !kinds.includes(kind)))
    return { ok: false, output: say(OTHER_KIND, { name }) };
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

function tooLarge(
  { locale }: Pick<ActingCall['run'], 'locale'>,
  { path, size }: Pick<StoredFile, 'path' | 'size'>,
  most = MOST_BYTES,
): Refused {
  const about = {
    name: plainWords(nameOf(path)),
    size: formatBytes(size, locale),
    most: formatBytes(most, locale),
  };
  return { ok: false, output: phrasesIn(locale)(TOO_LARGE, about) };
}

/** Why nothing can be read in a document, for the person. */
export function unreadFor(
  { locale }: ActingCall['run'],
  file: StoredFile,
  code: SourceError,
): Refused {
  if (code === 'too_large') return tooLarge({ locale }, file, LARGEST_READ);
  const name = plainWords(nameOf(file.path));
  return { ok: false, output: phrasesIn(locale)(UNREAD[code], { name }) };
}

const UNREAD: Readonly<Record<Exclude<SourceError, 'too_large'>, Words>> = {
  protected: PROTECTED,
  no_text: NO_TEXT,
  unsupported: OTHER_KIND,
  unreadable: BROKEN,
  truncated: BROKEN,
};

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
