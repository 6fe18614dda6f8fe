import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { placeOfContent } from '../../common/contents.ts';
import { readWholeFile } from '../../reading/fileReader.ts';
import { describeTable } from '../tables/describeTable.ts';
import { day, phrasesIn, plainLine, plainWords, type Phrase } from '../tables/phrases.ts';
import type { StoredFile } from '../threadFiles.ts';
import { nameOf, openFile, openText, tableIn, unreadFor } from './openedFile.ts';
import { LONGEST_AT_ONCE, outlineLongText } from './longText.ts';
import { readMediaFacts } from './mediaFacts.ts';
import { pictureFacts } from './pictureFacts.ts';
import { outlineOf, type Outline } from './textOutline.ts';
import {
  BROKEN,
  FILM,
  MORE_HEADINGS,
  MORE_PARTS,
  NO_HEADINGS,
  PARTS,
  ROWS,
  SLIDE,
  SOUND,
  TAKEN,
  TEXT,
  UNDATED,
} from './viewWords.ts';

/** Says what a file is as a whole, in the person's language. */
export async function viewFile(call: ActingCall, path: string): Promise<ToolResult> {
  const opened = openFile(call, path);
  if (!opened.ok) return opened;
  const { what: file } = opened;
  if (file.kind === 'picture') return await viewPicture(call, file);
  if (file.kind === 'document') return await viewDocument(call, file);
  if (file.kind === 'film' || file.kind === 'sound') return await viewMedia(call, file);
  if (file.kind === 'text') return await viewText(call, file);
  const table = await tableIn(call, file);
  if (!table.ok) return table;
  const output = describeTable(table.what, nameOf(path), call.run.locale);
  return { ok: true, output, facts: { lines: table.what.rows } };
}

const MOST_HEADINGS = 20;

async function viewText(call: ActingCall, file: StoredFile): Promise<ToolResult> {
  if (file.size > LONGEST_AT_ONCE) {
    const place = placeOfContent(call.service, file.sha256);
    const read = await outlineLongText(call.stopped, place);
    return read.ok ? tellOutline(call, file, read.answer) : unreadFor(call.run, file, 'unreadable');
  }
  const text = await openText(call, file);
  return text.ok ? tellOutline(call, file, await outlineOf(text.what.text, call.stopped)) : text;
}

function tellOutline(
  { run: { locale } }: ActingCall,
  file: StoredFile,
  { words, lines, headings }: Outline,
): ToolResult {
  const say = phrasesIn(locale);
  const head = say(TEXT, {
    name: plainWords(nameOf(file.path)),
    n: words,
    words: formatNumber(words, locale),
    m: lines,
    lines: formatNumber(lines, locale),
  });
  const output = `${head}\n\n${listHeadings(headings, say)}`;
  return { ok: true, output, facts: { lines } };
}

function listHeadings(headings: Outline['headings'], say: Phrase): string {
  if (headings.length === 0) return `- ${say(NO_HEADINGS)}`;
  const highest = Math.min(...headings.map(({ level }) => level));
  const left = headings.length - MOST_HEADINGS;
  return [
    ...headings
      .slice(0, MOST_HEADINGS)
      .map(({ level, text }) => `${'  '.repeat(level - highest)}- ${plainWords(text)}`),
    ...(left > 0 ? [`- ${say(MORE_HEADINGS, { n: left })}`] : []),
  ].join('\n');
}

const MOST_PARTS = 20;

async function viewDocument(call: ActingCall, file: StoredFile): Promise<ToolResult> {
  const { locale } = call.run;
  const say = phrasesIn(locale);
  const name = plainWords(nameOf(file.path));
  const read = await readWholeFile(call.service, file.sha256, call.stopped);
  if (!read.ok) return unreadFor(call.run, file, read.code);
  const { lines, parts } = read;
  const kind = parts[0]?.kind;
  if (lines.length === 0) return unreadFor(call.run, file, 'no_text');
  const outline = await outlineOf(lines.join('\n'), call.stopped);
  if (kind === undefined) return tellOutline(call, file, outline);
  const [n, m] = [parts.length, outline.words];
  const head = say(PARTS[kind], { name, n, m, words: formatNumber(m, locale) });
  if (kind === 'page') {
    return { ok: true, output: `${head}\n\n${listHeadings(outline.headings, say)}` };
  }
  const listed = parts.slice(0, MOST_PARTS).map((part, at) => {
    const inside = lines.slice(part.line, (parts[at + 1]?.line ?? lines.length + 1) - 1);
    const said = inside.filter((line) => line !== '');
    const rows = { title: plainWords(part.name), n: said.length };
    const title =
      kind === 'slide'
        ? say(SLIDE, { n: part.name })
        : say(ROWS, { ...rows, rows: formatNumber(said.length, locale) });
    // The first row of a sheet mostly says what the others hold.
    const shown = kind === 'slide' ? said : said.slice(0, 1);
    return [`- ${title}`, ...shown.map((line) => `  - ${plainLine(line)}`)].join('\n');
  });
  const more = n > MOST_PARTS ? [`- ${say(MORE_PARTS[kind], { n: n - MOST_PARTS })}`] : [];
  return { ok: true, output: `${head}\n\n${[...listed, ...more].join('\n')}` };
}

async function viewMedia(
  { service, run: { locale }, stopped }: ActingCall,
  { path, sha256 }: StoredFile,
): Promise<ToolResult> {
  const say = phrasesIn(locale);
  const name = plainWords(nameOf(path));
  const facts = await readMediaFacts(stopped, placeOfContent(service, sha256));
  if (!facts.ok) return { ok: false, output: say(BROKEN, { name }) };
  const { length, width, height } = facts.answer;
  const seconds = String(Math.round(length) % 60).padStart(2, '0');
  const about = {
    name,
    length: `${Math.floor(Math.round(length) / 60)}:${seconds}`,
    width,
    height,
  };
  return { ok: true, output: say(width > 0 ? FILM : SOUND, about) };
}

async function viewPicture(
  { service, run: { locale } }: ActingCall,
  { path, sha256 }: StoredFile,
): Promise<ToolResult> {
  const say = phrasesIn(locale);
  const name = plainWords(nameOf(path));
  const facts = await pictureFacts(placeOfContent(service, sha256));
  if (!facts) return { ok: false, output: say(BROKEN, { name }) };
  const { width, height, taken } = facts;
  const shows = { name: nameOf(path), mimeType: sentTypeOf(path), sha256 };
  const seen = { ok: true, shows } as const;
  if (taken === undefined) return { ...seen, output: say(UNDATED, { name, width, height }) };
  const [date = '', time = ''] = taken.split(' ');
  const about = { name, width, height, day: day(date, locale), time };
  return { ...seen, output: say(TAKEN, about) };
}
