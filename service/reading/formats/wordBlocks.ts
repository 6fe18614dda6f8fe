import { readEntry, sizeOfEntry, type ZipEntry } from '@dovrane/engines/office/zip.ts';
import { Parser } from 'htmlparser2';
import { MEGABYTE } from '../../common/body.ts';
import { NothingToRead, type Block } from './block.ts';
import { BlockList } from './blockList.ts';

/** What a Word file says. Its pages are those of the program that has last laid it out. */
export function wordBlocks(entries: readonly ZipEntry[]): Block[] {
  const styles = stylesIn(entries.flatMap((entry) => xmlOf(entry, /^word\/styles\d*\.xml$/)));
  const read = (name: RegExp, aside: boolean) =>
    entries
      .flatMap((entry) => xmlOf(entry, name))
      .flatMap((xml) => paragraphsIn(xml, styles, aside));
  const text = read(/^word\/document\d*\.xml$/, false);
  const notes = read(/^word\/(?:foot|end)notes\d*\.xml$/, false);
  return [
    ...text,
    // They belong to no heading.
    ...(notes.length > 0 ? [{ text: '', level: 0 }, ...notes] : []),
    ...read(/^word\/(?:header|footer|comments)\d*\.xml$/, true).map((block) => {
      return { ...block, page: undefined, isAround: true };
    }),
  ];
}

const LARGEST_PART = 64 * MEGABYTE;

function xmlOf(entry: ZipEntry, name: RegExp): string[] {
  if (!name.test(entry.name)) return [];
  if (sizeOfEntry(entry) > LARGEST_PART) throw new NothingToRead('too_large', entry.name);
  return [new TextDecoder().decode(readEntry(entry))];
}

interface Style {
  level?: number | undefined;
  aside?: boolean;
}

/** Which styles make headings. Their ids are in the language of the program, their names are not. */
function stylesIn(files: readonly string[]): Map<string, Style> {
  const styles = new Map<string, Style>();
  let id = '';
  const change = (style: Style) => void styles.set(id, { ...styles.get(id), ...style });
  const parser = xmlParser({
    open(name, value, attributes) {
      if (name === 'style') id = attributes['w:styleId'] ?? '';
      if (name === 'basedOn') styles.set(id, { ...styles.get(value), ...styles.get(id) });
      if (name === 'outlineLvl') change({ level: levelOf(value) });
      if (name !== 'name') return;
      const [, heading] = /^heading (\d)$/i.exec(value) ?? [];
      if (heading !== undefined) change({ level: Number(heading) });
      if (/^title$/i.test(value)) change({ level: 0 });
      if (/^(?:toc|contents)\b/i.test(value)) change({ aside: true });
    },
  });
  for (const xml of files) parser(xml);
  return styles;
}

/** Written from 0; 9 is that of the text. */
function levelOf(value: string): number | undefined {
  return Number(value) < 9 ? Number(value) + 1 : undefined;
}

/** Said twice, for programs that know no drawings, or where something stood before it was moved. */
const TWICE: ReadonlySet<string> = new Set(['Fallback', 'moveFrom']);

function paragraphsIn(xml: string, styles: Map<string, Style>, aside: boolean): Block[] {
  const list = new BlockList();
  let style: Style = {};
  let [text, page, silent, reads] = ['', 1, 0, false];
  let from = page;
  const end = () => {
    if (text.trim() && silent === 0) list.add({ text: text.trim(), page: from, aside, ...style });
    [text, from, style] = ['', page, {}];
  };
  xmlParser({
    open(name, value) {
      if (TWICE.has(name)) silent += 1;
      // A text box stands within a paragraph.
      if (name === 'p') end();
      if (name === 'tr') list.beginRow();
      if (name === 'tc') list.beginCell();
      if (name === 'pStyle') style = { ...styles.get(value) };
      if (name === 'outlineLvl') style = { ...style, level: levelOf(value) };
      if (name === 'tab' || name === 'br' || name === 'cr') text += name === 'tab' ? '\t' : '\n';
      if (name === 'noBreakHyphen') text += '-';
      if (name === 'lastRenderedPageBreak') {
        page += 1;
        if (!text.trim()) from = page;
      }
      reads = name === 't';
    },
    text(words) {
      if (reads && silent === 0) text += words;
    },
    close(name) {
      if (name === 't') reads = false;
      if (name === 'p') end();
      if (name === 'tr') list.endRow();
      if (TWICE.has(name)) silent -= 1;
    },
  })(xml);
  // A program that lays nothing out says nothing of pages either.
  return page > 1 ? list.blocks : list.blocks.map((block) => ({ ...block, page: undefined }));
}

interface Handlers {
  open(name: string, value: string, attributes: Record<string, string>): void;
  text?(words: string): void;
  close?(name: string): void;
}

/** Tells names without their prefix, and the attribute in which most elements keep their value. */
function xmlParser({ open, text, close }: Handlers): (xml: string) => void {
  const bare = (name: string) => name.slice(name.indexOf(':') + 1);
  const handler = {
    onopentag: (name: string, attributes: Record<string, string>) =>
      open(bare(name), attributes['w:val'] ?? '', attributes),
    ontext: (words: string) => text?.(words),
    onclosetag: (name: string) => close?.(bare(name)),
  };
  return (xml) => new Parser(handler, { xmlMode: true }).end(xml);
}
