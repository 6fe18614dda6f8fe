import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { shownPlace } from '#lib/bridge/wire/uploadPlace.ts';
import type { ToolCall } from '../../area/tool.ts';
import { words } from '../../area/words.ts';
import { mainTextOf, wordFileOf } from '../../artifacts/artifacts.ts';
import { findMainFile } from '../../artifacts/findMainFile.ts';
import type { Service } from '../../common/service.ts';
import { placeOfContent } from '../../common/contents.ts';
import { searchText } from '../../common/searchText.ts';
import { passagesFor } from '../../knowledge/passagesFor.ts';
import { fileReaderOf, type Passage } from '../../reading/fileReader.ts';
import { findFile, listFiles } from '../../threads/threadFiles.ts';
import type { Stretch } from './textCards.ts';

/** In letters. */
const MOST_READ = 400_000;
const MOST_NAME = 60;

interface StudiedText {
  /** What a deck on it is called. */
  name: string;
  stretches: Stretch[];
}

interface Wanted {
  asked: string;
  /** What stands in the request itself. */
  pasted: string;
  /** Those that came with it. */
  files: readonly string[];
  artifact?: string | undefined;
}

/** What somebody wants cards on: what came with the request, what stands in it, or what the files of the project say. */
export async function textToStudy(
  call: ToolCall,
  { asked, pasted, files, artifact }: Wanted,
): Promise<StudiedText | undefined> {
  const { service, run } = call;
  const [path] = files;
  if (path !== undefined) return await readOwnFile(call, path);
  if (artifact !== undefined) return await readDocument(call, artifact);
  if (pasted !== '') {
    const stretches = [{ text: pasted, heading: '', source: undefined }];
    return { name: beginningOf(pasted), stretches };
  }
  const found = passagesFor(service, run, asked);
  const [first] = found;
  if (!first) return undefined;
  const stretches = found.map((one) => stretchOf(one, one.file, run.locale));
  return { name: withoutEnding(first.file), stretches };
}

/** A file or document that came with a request, or a file that it names. */
export async function newerText(
  call: ToolCall,
  { asked, files, artifact }: Omit<Wanted, 'pasted'>,
): Promise<StudiedText | undefined> {
  if (files.length === 0 && artifact !== undefined) return await readDocument(call, artifact);
  const said = searchText(asked);
  const named = listFiles(call.service, call.run)
    .toSorted((one, other) => other.writtenAt - one.writtenAt)
    .find(({ path }) => said.includes(searchText(shownPlace(path))))?.path;
  const path = files[0] ?? named;
  return path === undefined ? undefined : await readOwnFile(call, path);
}

async function readDocument(call: ToolCall, artifact: string): Promise<StudiedText | undefined> {
  const found = findMainFile(call, artifact, (one) => mainTextOf(one) ?? wordFileOf(one));
  return found && (await readStored(call.service, call.run.locale, found.title, found.lies.sha256));
}

async function readOwnFile(call: ToolCall, path: string): Promise<StudiedText | undefined> {
  const file = findFile(call.service, call.run, path);
  const title = shownPlace(path).split('/').at(-1) ?? path;
  return file && (await readStored(call.service, call.run.locale, title, file.sha256));
}

export async function readStored(
  service: Service,
  locale: Locale,
  title: string,
  sha256: string,
): Promise<StudiedText | undefined> {
  const file = { place: placeOfContent(service, sha256), most: MOST_READ, cut: true };
  const read = await fileReaderOf(service).read(file);
  if (!read.ok) return undefined;
  const stretches = read.passages.map((passage) => stretchOf(passage, title, locale));
  return { name: withoutEnding(title), stretches };
}

const PAGE = words('p.', 'p.', 'S.', 'p.', 'p.', 'p.');

function stretchOf({ text, heading, page }: Passage, title: string, locale: Locale): Stretch {
  const nearest = heading.split(' › ').at(-1) ?? '';
  const place = page === null ? '' : `${PAGE[locale]}\u00a0${page}`;
  const locator = [nearest, place].filter(Boolean).join(', ');
  return { text, heading: nearest, source: { title, ...(locator && { locator }) } };
}

export const withoutEnding = (name: string) => name.replace(/(?<=.)\.\w{2,5}$/, '');

/** The first words, as far as a name holds them. */
function beginningOf(text: string): string {
  const line = text.trim();
  if (line.length <= MOST_NAME) return line;
  const end = line.lastIndexOf(' ', MOST_NAME);
  return `${line.slice(0, end > 0 ? end : MOST_NAME).replace(/[\s,;:.]+$/, '')}…`;
}
