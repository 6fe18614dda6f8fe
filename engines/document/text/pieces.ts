import { equationText } from '../../office/equationText.ts';
import { MATH } from '../../office/names.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import type { Distinct } from '../formats/distinct.ts';
import { attribute, childOf, isOn, valueOf, W, wholeNumber } from '../file/names.ts';

/** A stretch of a paragraph. All of them together are the paragraph: it can be written again from them. */
export interface Piece {
  /** Letters, or what a thing shows in their place; most things show none. */
  text: string;
  /** All that is no plain text: one character, however much it shows, that keeps its XML. */
  thing?: XmlElement;
  /** The number of the run's own properties (`Distinct`); -1 for things that stand outside of runs and say none. */
  look: number;
  /** Links, tracked changes, content controls and simple fields around it, the outermost first. */
  within: readonly XmlElement[];
  /** Where it was read from; the first one, when several look alike. */
  run?: XmlElement;
}

/** What can stand around letters. */
const SPANS = new Set([
  'hyperlink',
  'ins',
  'del',
  'moveFrom',
  'moveTo',
  'sdt',
  'fldSimple',
  'smartTag',
  'customXml',
  'dir',
  'bdo',
]);
/** They belong to the spans and paragraphs in which they stand. */
export const PROPERTIES = new Set(['pPr', 'smartTagPr', 'customXmlPr', 'sdtPr', 'sdtEndPr']);
const XML = 'http://www.w3.org/XML/1998/namespace';
const NOWHERE: readonly XmlElement[] = [];

/** Without `distinct`, each run makes pieces of its own. */
export function piecesOf(paragraph: XmlElement, distinct?: Distinct): Piece[] {
  const pieces: Piece[] = [];
  readSpan(paragraph, NOWHERE, { pieces, distinct });
  return pieces;
}

interface Reading {
  pieces: Piece[];
  distinct: Distinct | undefined;
}

function readSpan(span: XmlElement, within: readonly XmlElement[], reading: Reading): void {
  const { pieces } = reading;
  for (const child of span.children) {
    if (!(child instanceof XmlElement)) continue;
    const isOurs = child.namespace === W;
    if (isOurs && PROPERTIES.has(child.local)) continue;
    if (isOurs && child.local === 'r') {
      readRun(child, within, reading);
    } else if (isOurs && SPANS.has(child.local)) {
      const before = pieces.length;
      const content = child.local === 'sdt' ? childOf(child, 'sdtContent') : child;
      if (content) readSpan(content, [...within, child], reading);
      // Nothing would remember an empty one.
      if (pieces.length === before) pieces.push({ text: '', thing: child, look: -1, within });
    } else {
      const look = lookOutside(child, reading.distinct);
      pieces.push({ text: shownBy(child), thing: child, look, within });
    }
  }
}

/** Of a thing outside of runs: an equation looks like its first letters. */
export function lookOutside(thing: XmlElement, distinct: Distinct | undefined): number {
  if (thing.namespace !== MATH) return -1;
  for (const one of thing.all()) {
    if (one.is(MATH, 'r')) return distinct?.numberOf(childOf(one, 'rPr')) || -1;
  }
  return -1;
}

function readRun(run: XmlElement, within: readonly XmlElement[], reading: Reading): void {
  const { pieces, distinct } = reading;
  const look = distinct?.numberOf(childOf(run, 'rPr')) ?? 0;
  for (const child of run.children) {
    if (!(child instanceof XmlElement) || child.is(W, 'rPr')) continue;
    const letters = lettersOf(child);
    if (letters === undefined) {
      pieces.push({ text: shownBy(child), thing: child, look, within, run });
      continue;
    }
    const last = pieces.at(-1);
    const isAlike = last?.run === run || (distinct !== undefined && last?.look === look);
    if (last && !last.thing && isAlike && last.within === within) last.text += letters;
    else if (letters !== '') pieces.push({ text: letters, look, within, run });
  }
}

/** Undefined for things. */
function lettersOf(element: XmlElement): string | undefined {
  if (element.namespace !== W) return undefined;
  switch (element.local) {
    case 't':
    case 'delText': {
      const text = element.text.replaceAll(/[\t\n\r]/g, ' ');
      const trimmed = text.trim();
      return trimmed !== text && element.get('space', XML) === 'preserve' ? text : trimmed;
    }
    case 'tab':
      return '\t';
    case 'br':
      return element.attributes.length === 0 ? '\n' : undefined;
    default:
      return undefined;
  }
}

/** What stands in the text for things that are signs themselves. */
function shownBy(thing: XmlElement): string {
  if (thing.namespace === MATH) return equationText(thing);
  switch (thing.namespace === W ? thing.local : '') {
    case 'br':
      return ['page', 'column'].includes(attribute(thing, 'type') ?? '') ? '' : '\n';
    case 'cr':
      return '\n';
    case 'ptab':
      return '\t';
    case 'noBreakHyphen':
      return '\u2011';
    case 'softHyphen':
      return '\u00ad';
    case 'sym': {
      const code = Number.parseInt(attribute(thing, 'char') ?? '', 16);
      return code > 0 && code < 0xffff ? String.fromCharCode(code) : '';
    }
    case 'ruby':
      return childOf(thing, 'rubyBase')?.text.trim() ?? '';
    case 'fldChar':
      return chosenIn(childOf(thing, 'ffData'));
    default:
      return '';
  }
}

/** Boxes to tick and lists to choose from show what is chosen; the file says it only here. */
function chosenIn(form: XmlElement | undefined): string {
  const box = childOf(form, 'checkBox');
  if (box) {
    const state = childOf(box, 'checked') ?? childOf(box, 'default');
    return state && isOn(attribute(state, 'val') ?? 'on') ? '☒' : '☐';
  }
  const list = childOf(form, 'ddList');
  const entries = list?.elements().filter((one) => one.is(W, 'listEntry')) ?? [];
  const at = wholeNumber(valueOf(list, 'result') ?? valueOf(list, 'default')) ?? 0;
  return attribute(entries[at], 'val') ?? '';
}

/** How many places a piece takes among the held characters. */
export const heldLength = ({ text, thing }: Piece) => (thing ? 1 : text.length);
