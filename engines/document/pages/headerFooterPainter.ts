import type { CrdtEditor } from '../crdtEditor.ts';
import { writeNumber } from '../../text/writeNumber.ts';
import type { FieldRecord, SectionRecord, Variant } from '../records.ts';
import type { Press, Story } from './laid.ts';
import { layStory } from './layBlocks.ts';

/** A header or a footer at its place on a page. */
export interface ZoneTile {
  story: Story;
  x: number;
  y: number;
}

/** What its fields tell of the page. */
export interface PageContext {
  section: SectionRecord;
  isFirst: boolean;
  /** As it is printed. */
  number: number;
  count: number;
}

/** Between a header and the text below it. */
const GAP = 4;

/** Headers and footers, laid out for the pages that they stand on. */
export class HeaderFooterPainter {
  readonly #press: Press;
  /** With what their look follows from, beside what names them. */
  readonly #known = new Map<string, { story: Story; madeOf: string }>();

  constructor(press: Press) {
    this.#press = press;
  }

  /** What was changed, and what has other fonts, is laid out anew anyway. */
  clear(): void {
    this.#known.clear();
  }

  /** Gives the text of pages less room where a header or footer needs more than the margin. Tells whether any does. */
  reserveRoom(sections: readonly SectionRecord[]): boolean {
    let changed = false;
    for (const section of sections) {
      const { mt, mb } = section;
      const variants: Variant[] = this.#press.document.sectionFlag('evenOdd') ? [0, 2] : [0];
      const usual = this.#margins(section, variants);
      const first = section.titlePg ? this.#margins(section, [1]) : usual;
      Object.assign(section, usual, { first });
      changed ||= [usual, first].some((one) => one.mt !== mt || one.mb !== mb);
    }
    return changed;
  }

  #margins(section: SectionRecord, variants: readonly Variant[]): { mt: number; mb: number } {
    const page = { section, isFirst: false, number: 1, count: 1 };
    const needs = (handles: readonly number[], edge: number) =>
      variants.map((variant) => {
        const height = this.#story(handles[variant] ?? -1, page)?.height ?? 0;
        return height > 0 ? Math.ceil(edge + height + GAP) : 0;
      });
    const { mt, mb, hy, fy, headers, footers, h } = section;
    // However high they are, some text stands on every page.
    const most = h * 0.4;
    const room = (margin: number, needed: number[]) =>
      Math.max(margin, Math.min(most, Math.max(...needed)));
    return { mt: room(mt, needs(headers, hy)), mb: room(mb, needs(footers, fy)) };
  }

  /** Null where the page has none. */
  tile(page: PageContext, isFooter: boolean): ZoneTile | null {
    const { section } = page;
    const variant = this.variantOf(page);
    const story = this.#story(section[isFooter ? 'footers' : 'headers'][variant], page);
    if (!story) return null;
    const y = isFooter ? section.h - section.fy - story.height : section.hy;
    return { story, x: section.ml, y };
  }

  variantOf({ section, isFirst, number }: PageContext): Variant {
    if (section.titlePg && isFirst) return 1;
    return this.#press.document.sectionFlag('evenOdd') && number % 2 === 0 ? 2 : 0;
  }

  #story(handle: number, page: PageContext): Story | undefined {
    if (handle < 0) return undefined;
    const { document, engine } = this.#press;
    const width = page.section.w - page.section.ml - page.section.mr;
    const blocks = document.setZoneScope(handle);
    const texts = numberPages(document, page);
    const key = JSON.stringify([handle, width, texts]);
    const madeOf = `${document.zoneEdition(handle)} ${engine.fontCount}`;
    const known = this.#known.get(key);
    const story = known?.madeOf === madeOf ? known.story : layStory(this.#press, blocks, { width });
    document.clearRenderScope();
    this.#known.set(key, { story, madeOf });
    return story;
  }
}

/** Shows the numbers of a page in the fields of the scope, and answers them. */
function numberPages(document: CrdtEditor, { number, count, section }: PageContext): string[] {
  const fields: FieldRecord[] = JSON.parse(document.fieldsJson());
  return fields.flatMap(({ kind, instr, block, ord }) => {
    const value = kind === 'PAGE' ? number : kind === 'NUMPAGES' ? count : undefined;
    const format = numberFormat(instr, kind === 'PAGE' ? section.fmt : 'decimal');
    if (value === undefined || format === undefined) return [];
    const text = writeNumber(value, format);
    document.setFieldResult(block, ord, text);
    return [text];
  });
}

const FORMATS: Readonly<Record<string, string>> = {
  Arabic: 'decimal',
  arabic: 'decimal',
  ARABIC: 'decimal',
  roman: 'lowerRoman',
  ROMAN: 'upperRoman',
  Roman: 'upperRoman',
  alphabetic: 'lowerLetter',
  ALPHABETIC: 'upperLetter',
  ArabicDash: 'numberInDash',
};

/** What a field asks for; undefined when it asks for something that only its stored result can show. */
export function numberFormat(instruction: string, usual: string): string | undefined {
  let format: string | undefined = usual;
  const rest = instruction
    .trim()
    .replace(/^(PAGE|NUMPAGES)\b/i, '')
    .replace(/\\\*\s*(\w+)/g, (_, word: string) => {
      if (!/^(MERGEFORMAT|CHARFORMAT)$/i.test(word)) format = FORMATS[word];
      return '';
    });
  return rest.trim() === '' ? format : undefined;
}
