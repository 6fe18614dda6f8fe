import { fileURLToPath } from 'node:url';
import './withoutCanvas.ts';
import { getDocument, PasswordException, VerbosityLevel } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { CONTENTS_LINE, joinLines, NothingToRead, runsOn, type Block } from './block.ts';

/** How fonts of Asian languages write their letters. */
const LETTERS = fileURLToPath(import.meta.resolve('pdfjs-dist/cmaps/'));

interface Line {
  text: string;
  page: number;
  /** Of most of its letters. */
  size: number;
  /** How high it stands on its page. */
  y: number;
}

/** What a PDF says, until there is enough. It knows lines alone: their size tells the headings. */
export async function pdfBlocks(bytes: Uint8Array, most: number): Promise<Block[]> {
  const loading = getDocument({
    data: bytes,
    cMapUrl: LETTERS,
    disableFontFace: true,
    verbosity: VerbosityLevel.ERRORS,
  });
  try {
    const document = await loading.promise;
    const pages: Line[][] = [];
    let length = 0;
    while (pages.length < document.numPages && length < most) {
      const page = await document.getPage(pages.length + 1);
      const { items } = await page.getTextContent();
      const lines = linesOf(items, pages.length + 1);
      for (const { text } of lines) length += text.length;
      pages.push(lines);
      page.cleanup();
    }
    return joinPages(blocksOf(pages));
  } catch (error) {
    throw error instanceof PasswordException ? new NothingToRead('protected') : error;
  } finally {
    await loading.destroy();
  }
}

interface Item {
  str: string;
  transform: unknown[];
  hasEOL: boolean;
}

function linesOf(items: readonly (Item | object)[], page: number): Line[] {
  const lines: Line[] = [];
  let text = '';
  let longest = { length: 0, size: 0, y: 0 };
  const end = () => {
    const { size, y } = longest;
    if (text.trim()) lines.push({ text: text.replace(/\s+/g, ' ').trim(), page, size, y });
    text = '';
    longest = { length: 0, size: 0, y: 0 };
  };
  for (const item of items) {
    if (!('str' in item)) continue;
    text += item.str;
    const { length } = item.str.trim();
    if (length > longest.length) {
      const [, , x = 0, height = 0, , y = 0] = item.transform.map(Number);
      longest = { length, size: Math.round(2 * Math.hypot(x, height)) / 2, y };
    }
    if (item.hasEOL) end();
  }
  end();
  return lines;
}

/** What stands above and below the text of most pages, and the numbers of pages. */
function aroundText(pages: readonly Line[][], isHeading: (line: Line) => boolean): Set<Line> {
  const margins = pages.map((lines) =>
    // A page with a line or two has no margins.
    lines.length > 4
      ? [...lines.slice(0, 2), ...lines.slice(-2)].filter((line) => !isHeading(line))
      : [],
  );
  const sameOf = ({ text }: Line) => text.replace(/\d+/g, '#');
  const times = new Map<string, number>();
  for (const margin of margins) {
    for (const same of new Set(margin.map(sameOf))) times.set(same, (times.get(same) ?? 0) + 1);
  }
  const often = Math.max(3, pages.length / 2);
  return new Set(
    margins
      .flat()
      .filter((line) => /^\d+$/.test(line.text) || (times.get(sameOf(line)) ?? 0) >= often),
  );
}

function blocksOf(pages: readonly Line[][]): Block[] {
  const lines = pages.flat();
  const usual = usualSize(lines);
  const larger = [...new Set(lines.map(({ size }) => size))]
    .filter((size) => size > 1.1 * usual)
    .toSorted((one, other) => other - one);
  const around = aroundText(pages, ({ size }) => larger.includes(size));
  const blocks: Block[] = [];
  let before: Line | undefined;
  for (const line of lines) {
    const { text, page, size } = line;
    if (around.has(line) || CONTENTS_LINE.test(text)) {
      blocks.push({ text, page, aside: true });
      continue;
    }
    const level = larger.indexOf(size) + 1 || undefined;
    const last = blocks.at(-1);
    if (last && before && goesOn(before, line) && last.level === level && !last.aside) {
      last.text = joinLines(last.text, text);
    } else blocks.push({ text, page, level });
    before = line;
  }
  return blocks;
}

function usualSize(lines: readonly Line[]): number {
  const letters = new Map<number, number>();
  for (const { size, text } of lines) letters.set(size, (letters.get(size) ?? 0) + text.length);
  return [...letters].toSorted(([, one], [, other]) => other - one)[0]?.[0] ?? 0;
}

/** The next line of the same paragraph stands closely under it, or not far when a sentence goes on there. */
function goesOn(before: Line, line: Line): boolean {
  const down = before.y - line.y;
  const most = (runsOn(before.text) ? 2.6 : 1.7) * line.size;
  return before.page === line.page && down < most && down > -line.size;
}

/** A sentence that ends on the next page belongs to the one on which it began. */
function joinPages(blocks: Block[]): Block[] {
  let before: Block | undefined;
  for (const block of blocks) {
    if (block.aside) continue;
    const isCut =
      before?.page !== block.page &&
      !before?.level &&
      !block.level &&
      /[\p{L}\p{N},;-]$/u.test(before?.text ?? '') &&
      /^\p{Ll}/u.test(block.text);
    const [end = ''] = (isCut && /^[^]{0,400}?[.!?](?=\s|$)/.exec(block.text)) || [];
    if (before && end) {
      before.text = joinLines(before.text, end);
      block.text = block.text.slice(end.length).trimStart();
    }
    before = block;
  }
  return blocks.filter(({ text }) => text !== '');
}
