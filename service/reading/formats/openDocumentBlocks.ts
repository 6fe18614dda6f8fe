/*
 * Reads content.xml of an OpenDocument archive in one pass and makes blocks of its headings,
 * paragraphs and table rows. The parser's calls share a few variables: words gather in text until
 * a paragraph or heading begins or ends, then end() hands them to a BlockList with the level, page
 * and sheet of that moment. The list holds them back while a row is open. Page numbers are given
 * throughout and taken away at the end if the file turns out to have none.
 */
import { readEntry, sizeOfEntry, type ZipEntry } from '@dovrane/engines/office/zip.ts';
import { Parser } from 'htmlparser2';
import { MEGABYTE } from '../../common/body.ts';
import { NothingToRead, type Block } from './block.ts';
import { BlockList } from './blockList.ts';

const LARGEST_PART = 64 * MEGABYTE;

/** What was deleted and is still listed, and what others have noted beside the text. */
const SILENT: ReadonlySet<string> = new Set(['text:tracked-changes', 'office:annotation']);
/** A repeated cell or row is mostly an empty one. */
const MOST_REPEATED = 5;

/** What a text, table or presentation of the open format says. */
export function openDocumentBlocks(entries: readonly ZipEntry[]): Block[] {
  const content = entries.find(({ name }) => name === 'content.xml');
  if (!content) throw new NothingToRead('unsupported');
  // Asked before unpacking, so that a part that is too large never gets into memory.
  if (sizeOfEntry(content) > LARGEST_PART) throw new NothingToRead('too_large', content.name);
  return blocksIn(new TextDecoder().decode(readEntry(content)));
}

function blocksIn(xml: string): Block[] {
  const list = new BlockList();
  // silent and aside count how many such elements are open, not whether one is.
  let [text, silent, aside, page] = ['', 0, 0, 1];
  let from = page;
  let level: number | undefined;
  let sheet: string | undefined;
  let hasSheets = false;
  let isSlide = false;
  let repeated = 1;
  // Blank text makes no block. The level is reset each time, so it holds for one heading and not
  // for the paragraph after it.
  const end = () => {
    const words = text.replace(/[^\S\n\t]+/g, ' ').trim();
    if (words) list.add({ text: words, level, sheet, page: from, isSlide, aside: aside > 0 });
    [text, from, level] = ['', page, undefined];
  };
  const times = (attributes: Record<string, string>) =>
    Math.min(Number(attributes['table:number-columns-repeated'] ?? 1), MOST_REPEATED);
  // In XML mode an empty element gets its closing call too. Rows, cells and the counters rely on
  // that to come out even.
  const parser = new Parser(
    {
      onopentag(name, attributes) {
        if (SILENT.has(name)) silent += 1;
        switch (name) {
          case 'office:spreadsheet':
            hasSheets = true;
            break;
          case 'text:table-of-content':
            aside += 1;
            break;
          case 'text:h':
            end();
            level = Number(attributes['text:outline-level'] ?? 1);
            break;
          // A note stands within its paragraph.
          case 'text:p':
            end();
            break;
          case 'text:s':
            text += ' ';
            break;
          case 'text:tab':
            text += '\t';
            break;
          case 'text:line-break':
            text += '\n';
            break;
          case 'draw:page':
            // The first slide stays on page 1; each further one adds 1.
            if (isSlide) page += 1;
            isSlide = true;
            from = page;
            break;
          case 'text:soft-page-break':
            page += 1;
            // A paragraph under way keeps the page on which it began; one without words yet begins
            // on the new page.
            if (!text.trim()) from = page;
            break;
          case 'table:table':
            // In a text document a table's name is no heading.
            if (!hasSheets) break;
            sheet = attributes['table:name'] ?? '';
            list.add({ text: sheet, sheet, level: 1 });
            break;
          case 'table:table-row':
            list.beginRow();
            break;
          case 'table:table-cell':
          case 'table:covered-table-cell':
            repeated = times(attributes);
            list.beginCell();
            break;
        }
      },
      ontext(words) {
        if (silent === 0) text += words;
      },
      onclosetag(name) {
        if (SILENT.has(name)) silent -= 1;
        if (name === 'text:p' || name === 'text:h') end();
        if (name === 'text:table-of-content') aside -= 1;
        if (name === 'table:table-row') list.endRow();
        if (/^table:(?:covered-)?table-cell$/.test(name)) {
          // A cell repeated 1000 times counts as 5: itself and four empty ones, which keep the
          // next cell apart without repeating the words.
          for (; repeated > 1; repeated -= 1) list.beginCell();
        }
      },
    },
    { xmlMode: true },
  );
  parser.end(xml);
  // A program that lays nothing out says nothing of pages either, and sheets have none.
  const isPaged = isSlide || (page > 1 && !hasSheets);
  return isPaged ? list.blocks : list.blocks.map((block) => ({ ...block, page: undefined }));
}
