import { copyElement } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, W } from '../file/names.ts';
import { placeProperty, putProperty } from './putProperty.ts';
import { NEW_ID, spanFor } from './revisionFormats.ts';

type Put = (properties: XmlElement, value: string) => void;

/** Some files also count indents in letters, which would hold against these. */
const indent = (side: string, other: string): Put => {
  const gone = { [other]: undefined, [`${side}Chars`]: undefined, [`${other}Chars`]: undefined };
  return (properties, value) => putProperty(properties, 'ind', { ...gone, [side]: value });
};

/** That a paragraph begins a page. Those that go on under it do not. */
export const NEW_PAGE = 'newPage';

/** What people choose for a paragraph, as the changes hold it. Lengths are twips. */
const FORMATS: Readonly<Record<string, Put>> = {
  style: (properties, val) => putProperty(properties, 'pStyle', { val }),
  align: (properties, val) => putProperty(properties, 'jc', { val }),
  left: indent('left', 'start'),
  right: indent('right', 'end'),
  first: (properties, value) =>
    value.startsWith('-')
      ? indent('hanging', 'firstLine')(properties, value.slice(1))
      : indent('firstLine', 'hanging')(properties, value),
  after: (properties, after) =>
    putProperty(properties, 'spacing', { after, afterAutospacing: undefined }),
  list: (properties, value) => putNumbering(properties, 'numId', value),
  [NEW_PAGE]: (properties, value) =>
    putProperty(properties, 'pageBreakBefore', { val: value === 'true' ? undefined : '0' }),
  level: (properties, value) => putNumbering(properties, 'ilvl', value),
};

function putNumbering(properties: XmlElement, name: string, val: string): void {
  const old = childOf(properties, 'numPr');
  const numbering = old ? copyElement(old) : new XmlElement(W, 'numPr');
  const value = new XmlElement(W, name);
  value.set('val', val, W);
  const before = childOf(numbering, name);
  if (before) numbering.remove(before);
  numbering.insert(value, name === 'ilvl' ? numbering.elements()[0] : undefined);
  placeProperty(properties, numbering);
}

export const isParagraphFormat = (name: string) => name in FORMATS;

/** The paragraph of the file with whose properties a new one began. */
export const LIKE = 'like';

/** The property of one whose end somebody proposed to add or to take out, once that was decided. */
export const DECIDED = 'decided';

/** That of one whose end somebody proposes to take out since: by whom, and when. */
export const OUT = 'out';

export interface PropertySources {
  elementOf: (id: string) => XmlElement | undefined;
  /** The number of a list, which people's own lists get in each file. */
  listNumber: (list: string) => string;
  /** Adds a style that people chose to those of the file. */
  know: (style: string) => void;
}

/** The properties of a paragraph with all that people chose for it, and the section that ends with it. */
export function paragraphProperties(
  id: string,
  set: Readonly<Record<string, unknown>>,
  section: XmlElement | undefined,
  { elementOf, listNumber, know }: PropertySources,
): XmlElement | undefined {
  const own = childOf(elementOf(id), 'pPr');
  const chosen = Object.entries(set).filter(([name]) => isParagraphFormat(name));
  const first = own ?? childOf(elementOf(String(set[LIKE])), 'pPr');
  const isDecided = set[DECIDED] === true;
  const out = typeof set[OUT] === 'string' ? set[OUT] : undefined;
  const isMarked = isDecided || out !== undefined;
  if (first === own && !chosen.length && !isMarked && childOf(own, 'sectPr') === section) {
    return own;
  }
  const properties = first ? copyElement(first) : new XmlElement(W, 'pPr');
  if (first !== own) leaveOut(properties, 'pPrChange', 'pageBreakBefore');
  if (first !== own) leaveOut(childOf(properties, 'rPr'), ...TRACKED);
  else if (isDecided) leaveOut(childOf(properties, 'rPr'), 'ins', 'del');
  if (set['style'] !== undefined) know(String(set['style']));
  for (const [name, value] of chosen.toSorted()) {
    FORMATS[name]?.(properties, name === 'list' ? listNumber(String(value)) : String(value));
  }
  if (out !== undefined) proposeEnd(properties, out);
  leaveOut(properties, 'sectPr');
  if (section) placeProperty(properties, copyElement(section));
  return properties.elements().length > 0 ? properties : undefined;
}

function proposeEnd(properties: XmlElement, out: string): void {
  const old = childOf(properties, 'rPr');
  const mark = old ? copyElement(old) : new XmlElement(W, 'rPr');
  leaveOut(mark, 'del');
  const added = childOf(mark, 'ins');
  const proposed = copyElement(spanFor('del', out));
  proposed.set('id', NEW_ID, W);
  mark.insert(
    proposed,
    mark.elements().find((one) => one !== added),
  );
  placeProperty(properties, mark);
}

/** How letters look that are written first in a paragraph: as its mark, which can be a tracked change itself. */
export function lookOfMark(properties: XmlElement | undefined): XmlElement | undefined {
  const mark = childOf(properties, 'rPr');
  if (!mark || !TRACKED.some((name) => childOf(mark, name))) return mark;
  const look = copyElement(mark);
  leaveOut(look, ...TRACKED);
  return look;
}

const TRACKED = ['ins', 'del', 'moveFrom', 'moveTo', 'rPrChange'];

/** The section that ends with a paragraph of the file. */
export const sectionIn = (paragraph: XmlElement | undefined) =>
  childOf(childOf(paragraph, 'pPr'), 'sectPr');

function leaveOut(properties: XmlElement | undefined, ...names: string[]): void {
  for (const name of names) {
    const child = childOf(properties, name);
    if (child) properties?.remove(child);
  }
}
