import type { XmlElement } from '../../office/xmlNodes.ts';
import {
  attribute,
  childOf,
  flagOf,
  isOn,
  twipsOf,
  valueOf,
  W,
  wholeNumber,
} from '../file/names.ts';
import { joined, shadeOf } from './textFormat.ts';
import type { Theme } from '../../office/theme.ts';

export interface TabStop {
  position: number;
  alignment: string;
  leader: string;
}

export interface Border {
  colour: string;
  /** Eighths of a point. */
  width: number;
}

export type Side = 'top' | 'right' | 'bottom' | 'left' | 'insideH' | 'insideV';
/** Null where a line of a style is taken away. */
export type Borders = Partial<Record<Side, Border | null>>;

/** How a paragraph stands, as far as one place of the file says it. Lengths are twips. */
export interface ParagraphFormat {
  alignment?: string;
  left?: number;
  right?: number;
  /** Below 0 for a first line that hangs out. */
  first?: number;
  before?: number;
  after?: number;
  /** 240ths of a line for the rule "auto", else twips. */
  line?: number;
  lineRule?: string;
  contextual?: boolean;
  breakBefore?: boolean;
  /** On the page where the next one begins. */
  keepNext?: boolean;
  rtl?: boolean;
  shade?: string;
  borders?: Borders;
  tabs?: readonly TabStop[];
  /** 0 for the highest headings, 9 for text. */
  outline?: number;
  /** The list that it belongs to; 0 takes it out of that of its style. */
  list?: number;
  listLevel?: number;
}

/** What programs put between paragraphs that leave it to them, as those of web pages do. */
const AUTOMATIC_SPACE = 280;

export function readParagraphFormat(
  theme: Theme,
  properties: XmlElement | undefined,
): ParagraphFormat {
  if (!properties) return {};
  const spacing = childOf(properties, 'spacing');
  const numbering = childOf(properties, 'numPr');
  const space = (side: string) =>
    isOn(attribute(spacing, `${side}Autospacing`))
      ? AUTOMATIC_SPACE
      : twipsOf(attribute(spacing, side));
  return {
    ...indentsOf(childOf(properties, 'ind')),
    alignment: valueOf(properties, 'jc'),
    before: space('before'),
    after: space('after'),
    line: twipsOf(attribute(spacing, 'line')),
    lineRule: attribute(spacing, 'lineRule') ?? (attribute(spacing, 'line') && 'auto'),
    contextual: flagOf(properties, 'contextualSpacing'),
    breakBefore: flagOf(properties, 'pageBreakBefore'),
    keepNext: flagOf(properties, 'keepNext'),
    rtl: flagOf(properties, 'bidi'),
    shade: shadeOf(theme, childOf(properties, 'shd')),
    borders: bordersOf(childOf(properties, 'pBdr')),
    tabs: tabsOf(childOf(properties, 'tabs')),
    outline: wholeNumber(valueOf(properties, 'outlineLvl')),
    list: wholeNumber(valueOf(numbering, 'numId')),
    listLevel: wholeNumber(valueOf(numbering, 'ilvl')),
  };
}

function indentsOf(element: XmlElement | undefined): ParagraphFormat {
  const length = (...names: string[]) =>
    names.map((name) => twipsOf(attribute(element, name))).find((found) => found !== undefined);
  const hanging = length('hanging');
  return {
    left: length('start', 'left'),
    right: length('end', 'right'),
    first: hanging === undefined ? length('firstLine') : -hanging,
  };
}

export function bordersOf(element: XmlElement | undefined): Borders | undefined {
  if (!element) return undefined;
  const borders: Borders = {};
  for (const line of element.elements()) {
    const side = SIDES[line.local];
    const colour = attribute(line, 'color')?.toLowerCase() ?? '';
    const isDrawn = !['nil', 'none', undefined].includes(attribute(line, 'val'));
    const width = Number(attribute(line, 'sz') ?? 4);
    if (side) borders[side] = isDrawn ? { colour: colour === 'auto' ? '' : colour, width } : null;
  }
  return borders;
}

const SIDES: Readonly<Record<string, Side>> = {
  top: 'top',
  right: 'right',
  end: 'right',
  bottom: 'bottom',
  left: 'left',
  start: 'left',
  insideH: 'insideH',
  insideV: 'insideV',
};

function tabsOf(element: XmlElement | undefined): TabStop[] | undefined {
  return element
    ?.elements()
    .filter((tab) => tab.is(W, 'tab'))
    .map((tab) => ({
      position: twipsOf(attribute(tab, 'pos')) ?? 0,
      alignment: attribute(tab, 'val') ?? 'left',
      leader: LEADERS[attribute(tab, 'leader') ?? ''] ?? '',
    }));
}

const LEADERS: Readonly<Record<string, string>> = {
  dot: '.',
  hyphen: '-',
  underscore: '_',
  heavy: '_',
  middleDot: '·',
};

/** Tabs and borders add to those of the style, or take them away; all else takes their place. */
export function joinedParagraph(one: ParagraphFormat, other: ParagraphFormat): ParagraphFormat {
  const whole = joined(one, other);
  if (one.borders && other.borders) whole.borders = { ...one.borders, ...other.borders };
  if (one.tabs && other.tabs) {
    const own = new Set(other.tabs.map(({ position }) => position));
    whole.tabs = [...one.tabs.filter(({ position }) => !own.has(position)), ...other.tabs];
  }
  return whole;
}
