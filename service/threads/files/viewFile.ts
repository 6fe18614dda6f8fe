import { formatNumber } from '#lib/core/numberTexts.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { placeOfContent } from '../../common/contents.ts';
import { describeTable } from '../tables/describeTable.ts';
import { day, phrasesIn, plainLine, plainWords } from '../tables/phrases.ts';
import type { StoredFile } from '../threadFiles.ts';
import { nameOf, openFile, openText, tableIn } from './openedFile.ts';
import { pictureFacts } from './pictureFacts.ts';
import { outlineOf } from './textOutline.ts';
import { openSlides } from './slides.ts';
import {
  BROKEN,
  MORE_HEADINGS,
  MORE_SLIDES,
  NO_HEADINGS,
  SLIDES,
  TAKEN,
  TEXT,
  UNDATED,
} from './viewWords.ts';

/** Says what a file is as a whole, in the person's language. */
export async function viewFile(call: ActingCall, path: string): Promise<ToolResult> {
  const opened = openFile(call, path, ['table', 'text', 'slides', 'picture']);
  if (!opened.ok) return opened;
  const { what: file } = opened;
  if (file.kind === 'picture') return await viewPicture(call, file);
  if (file.kind === 'slides') return await viewSlides(call, file);
  if (file.kind === 'text') return await viewText(call, file);
  const table = await tableIn(call, file);
  if (!table.ok) return table;
  const output = describeTable(table.what, nameOf(path), call.run.locale);
  return { ok: true, output, facts: { lines: table.what.rows } };
}

const MOST_HEADINGS = 20;

async function viewText(call: ActingCall, file: StoredFile): Promise<ToolResult> {
  const text = await openText(call, file);
  if (!text.ok) return text;
  const { locale } = call.run;
  const say = phrasesIn(locale);
  const { words, lines, headings } = await outlineOf(text.what.text, call.stopped);
  const head = say(TEXT, {
    name: plainWords(nameOf(file.path)),
    n: words,
    words: formatNumber(words, locale),
    m: lines,
    lines: formatNumber(lines, locale),
  });
  const highest = Math.min(...headings.map(({ level }) => level));
  const left = headings.length - MOST_HEADINGS;
  const listed = [
    ...headings
      .slice(0, MOST_HEADINGS)
      .map(({ level, text }) => `${'  '.repeat(level - highest)}- ${plainWords(text)}`),
    ...(left > 0 ? [`- ${say(MORE_HEADINGS, { n: left })}`] : []),
    ...(headings.length === 0 ? [`- ${say(NO_HEADINGS)}`] : []),
  ];
  return { ok: true, output: `${head}\n\n${listed.join('\n')}`, facts: { lines } };
}

const MOST_SLIDES = 20;

async function viewSlides(call: ActingCall, file: StoredFile): Promise<ToolResult> {
  const slides = await openSlides(call, file);
  if (!slides.ok) return slides;
  const say = phrasesIn(call.run.locale);
  const { length: n } = slides.what;
  const shown = slides.what
    .slice(0, MOST_SLIDES)
    .map(({ name, lines }) =>
      [`- ${name}`, ...lines.map((line) => `  - ${plainLine(line)}`)].join('\n'),
    );
  const more = n > MOST_SLIDES ? [`- ${say(MORE_SLIDES, { n: n - MOST_SLIDES })}`] : [];
  const head = say(SLIDES, { name: plainWords(nameOf(file.path)), n });
  return { ok: true, output: `${head}\n\n${[...shown, ...more].join('\n')}` };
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
  if (taken === undefined) return { ok: true, output: say(UNDATED, { name, width, height }) };
  const [date = '', time = ''] = taken.split(' ');
  const about = { name, width, height, day: day(date, locale), time };
  return { ok: true, output: say(TAKEN, about) };
}
