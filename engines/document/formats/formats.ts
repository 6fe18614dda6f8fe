import type { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, twipsOf, valueOf } from '../file/names.ts';
import { Distinct } from './distinct.ts';
import type { Level, List } from './numbering.ts';
import { joinedParagraph, readParagraphFormat, type ParagraphFormat } from './paragraphFormat.ts';
import type { Styles } from './styles.ts';
import { effective, joined, readTextFormat, type TextFormat } from './textFormat.ts';
import type { Theme } from '../../office/theme.ts';

/** What stands around paragraphs and gives them formats: a cell with the style of its table, or nothing. */
export interface Surroundings {
  paragraph: ParagraphFormat;
  text: TextFormat;
  /** The colour behind them. */
  ground: string;
}

const NOTHING: Surroundings = { paragraph: {}, text: {}, ground: '' };

/** How a paragraph looks in the end. Equal ones are the same object. */
export interface Look {
  format: ParagraphFormat;
  style: string;
  level: Level | undefined;
  ground: string;
  /** Of letters by the number of their run's properties. */
  texts: Map<number, TextFormat>;
  /** What styles say of its letters, the strongest last. */
  styles: readonly TextFormat[];
  /** Of its mark, which numbers and empty lines follow. */
  mark: number;
}

/** How programs show files that lack the part with styles altogether. */
export const WITHOUT_STYLES = { size: 22, family: 'Calibri' };

/** Finds effective formats: what the file's defaults, theme, styles and lists and the place itself make together. */
export class Formats {
  readonly distinct = new Distinct();
  readonly theme: Theme;
  /** Those that people begin are added. */
  readonly lists: Map<number, List>;
  readonly styles: Styles;
  readonly #defaults: { paragraph: ParagraphFormat; text: TextFormat };
  readonly #texts = new Map<string, TextFormat>();
  readonly #looks = new Map<Surroundings, Map<number, Look>>();

  /** From one usual tab to the next, in twips. */
  readonly tabStep: number;

  constructor({
    theme,
    styles,
    lists,
    settings,
  }: {
    theme: Theme;
    styles: Styles;
    lists: Map<number, List>;
    settings: XmlElement | undefined;
  }) {
    this.tabStep = twipsOf(valueOf(settings, 'defaultTabStop')) ?? 720;
    this.theme = theme;
    this.lists = lists;
    this.styles = styles;
    const text = readTextFormat(theme, styles.defaults.text);
    const { size, family } = styles.isEmpty
      ? WITHOUT_STYLES
      : { size: 20, family: 'Times New Roman' };
    const usual = { size, otherSize: size, family };
    this.#defaults = {
      paragraph: readParagraphFormat(theme, styles.defaults.paragraph),
      text: joined<TextFormat>(usual, text),
    };
  }

  paragraph(properties: XmlElement | undefined, around = NOTHING): Look {
    const looks = this.#looks.get(around) ?? new Map<number, Look>();
    this.#looks.set(around, looks);
    const number = this.distinct.numberOf(properties);
    let look = looks.get(number);
    if (!look) looks.set(number, (look = this.#find(properties, around)));
    return look;
  }

  text(look: Look, number: number): TextFormat {
    let format = look.texts.get(number);
    if (!format) {
      const properties = this.distinct.at(number);
      const letters = this.styles
        .chain('character', valueOf(properties, 'rStyle'))
        .map(({ element }) => readTextFormat(this.theme, childOf(element, 'rPr')))
        .reduce(joined, {});
      const own = readTextFormat(this.theme, properties);
      format = this.#only(effective(this.#defaults.text, [...look.styles, letters], own));
      look.texts.set(number, format);
    }
    return format;
  }

  /** Properties that nobody sees, such as a language, part no text. */
  #only(format: TextFormat): TextFormat {
    const key = JSON.stringify(Object.entries(format).toSorted());
    const known = this.#texts.get(key);
    if (!known) this.#texts.set(key, format);
    return known ?? format;
  }

  /** Numbers and bullets look as the mark of their paragraph does, but for what their list says. */
  marker(look: Look): TextFormat {
    const own = readTextFormat(this.theme, childOf(look.level?.element, 'rPr'));
    return joined(this.text(look, look.mark), own);
  }

  #find(properties: XmlElement | undefined, around: Surroundings): Look {
    const chain = this.styles.chain('paragraph', valueOf(properties, 'pStyle'));
    const own = readParagraphFormat(this.theme, properties);
    const layers = chain.map(({ element }) =>
      readParagraphFormat(this.theme, childOf(element, 'pPr')),
    );
    const list = [...layers, own].findLast((layer) => layer.list !== undefined)?.list;
    const levels = list ? this.lists.get(list)?.levels : undefined;
    let format = joinedParagraph(this.#defaults.paragraph, around.paragraph);
    let level: Level | undefined;
    for (const [at, layer] of [...layers, own].entries()) {
      // A list's indents hold against what stands below the place that names it, and yield to that place's own.
      if (levels && (layer.list !== undefined || layer.listLevel !== undefined)) {
        const style = chain[at]?.id;
        const linked = [...levels].find(([, one]) => style !== undefined && one.style === style);
        const number = layer.listLevel ?? linked?.[0] ?? format.listLevel ?? 0;
        level = levels.get(number);
        format = joinedParagraph(format, { ...this.#indentsOf(level), listLevel: number });
      }
      format = joinedParagraph(format, layer);
    }
    const text = chain.map(({ element }) => readTextFormat(this.theme, childOf(element, 'rPr')));
    return {
      format,
      style: chain.at(-1)?.name ?? '',
      level,
      ground: format.shade || around.ground,
      texts: new Map(),
      styles: [around.text, text.reduce(joined, {})],
      mark: this.distinct.numberOf(childOf(properties, 'rPr')),
    };
  }

  #indentsOf(level: Level | undefined): ParagraphFormat {
    return readParagraphFormat(this.theme, childOf(level?.element, 'pPr'));
  }
}
