import { copyElement, copyTag } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { childOf, W } from '../file/names.ts';
import { PROPERTIES, type Piece } from '../text/pieces.ts';
import { isDeletion, revisionKind } from '../text/revisions.ts';
import { emptiedAt, thingOf } from './heldText.ts';
import type { FormattedSegment, ParagraphNow } from './paragraphNow.ts';
import { NEW_ID } from './revisionFormats.ts';

const XML = 'http://www.w3.org/XML/1998/namespace';

/** What the paragraphs of one saving share. */
export interface Writing {
  /** All pieces of the run in which a piece stands. */
  piecesInRun: (sign: string) => readonly Piece[];
  /** The id of a relationship that leads to an address. */
  relate: (address: string) => string;
  /** Those that stand in the file already: no two controls may have one id, and a field shows its result once. */
  spans: Set<XmlElement>;
}

/** A paragraph as XML. Runs that nobody changed are those of the file; the others keep what was said about them. */
export function writeParagraph(
  source: XmlElement | undefined,
  { segments, properties }: ParagraphNow,
  writing: Writing,
): XmlElement {
  const paragraph = source ? copyTag(source) : new XmlElement(W, 'p');
  if (properties) paragraph.insert(again(properties));
  let open: { span: XmlElement; content: XmlElement }[] = [];
  for (const run of runsIn(segments)) {
    const [{ within }] = run;
    const same = open.findIndex(({ span }, depth) => span !== within[depth]);
    if (same >= 0) open = open.slice(0, same);
    for (const span of within.slice(open.length)) {
      const around = open.at(-1)?.content ?? paragraph;
      const isRest = span.is(W, 'fldSimple') && writing.spans.has(span);
      const written = isRest ? around : writeSpan(span, writing);
      if (!isRest) around.insert(written);
      open.push({ span, content: childOf(written, 'sdtContent') ?? written });
    }
    if (!emptiedAt(run[0])) (open.at(-1)?.content ?? paragraph).insert(writeRun(run, writing));
  }
  return paragraph;
}

type Run = [FormattedSegment, ...FormattedSegment[]];

/** Neighbours that stood in one run, or were written in it, and look alike. */
function runsIn(segments: readonly FormattedSegment[]): Run[] {
  const runs: Run[] = [];
  for (const segment of segments) {
    const last = runs.at(-1);
    const before = last?.at(-1);
    if (!last || !before || !isSameRun(before, segment)) runs.push([segment]);
    else if (before.text === '' || segment.text === '') last.push(segment);
    else last.splice(-1, 1, { ...before, text: before.text + segment.text });
  }
  return runs;
}

const isSameRun = (one: FormattedSegment, other: FormattedSegment) =>
  runOf(one) === runOf(other) &&
  !isAlone(one) &&
  !isAlone(other) &&
  one.within.length === other.within.length &&
  one.within.every((span, depth) => span === other.within[depth]) &&
  JSON.stringify(one.formats) === JSON.stringify(other.formats);

const runOf = ({ piece }: FormattedSegment) => piece?.run;
const isAlone = (segment: FormattedSegment) =>
  emptiedAt(segment) !== undefined || (thingOf(segment) !== undefined && !runOf(segment));

function writeRun(segments: Run, { piecesInRun }: Writing): XmlElement {
  const [first] = segments;
  const alone = isAlone(first) && thingOf(first);
  if (alone) return again(alone);
  const source = runOf(first);
  if (source && !first.formats && isAsRead(segments, piecesInRun(first.sign))) return again(source);
  const run = source ? copyTag(source) : new XmlElement(W, 'r');
  if (first.properties) run.insert(again(first.properties));
  const isDeleted = first.within.some(isDeletion);
  for (const segment of segments) {
    const thing = thingOf(segment);
    if (thing) run.insert(writeThing(thing, isDeleted));
    for (const part of segment.text.split(/([\t\n])/)) {
      if (part === '\t') run.insert(new XmlElement(W, 'tab'));
      else if (part === '\n') run.insert(new XmlElement(W, 'br'));
      else if (part !== '') run.insert(writeLetters(part, isDeleted ? 'delText' : 't', source));
    }
  }
  return run;
}

/** The code of a field has another name where it is taken out. */
function writeThing(thing: XmlElement, isDeleted: boolean): XmlElement {
  const name = isDeleted ? 'delInstrText' : 'instrText';
  if (!/^(?:delI|i)nstrText$/.test(thing.local) || thing.local === name) return again(thing);
  const code = new XmlElement(W, name);
  code.text = thing.text;
  code.set('space', 'preserve', XML);
  return code;
}

const isAsRead = (segments: Run, pieces: readonly Piece[]) =>
  segments.length === pieces.length &&
  segments[0].within.length === pieces[0]?.within.length &&
  segments.every((segment, at) => {
    const piece = pieces[at];
    return thingOf(segment) === piece?.thing && (piece?.thing || segment.text === piece?.text);
  });

function writeLetters(text: string, name: string, run: XmlElement | undefined): XmlElement {
  const old = childOf(run, name);
  const letters = old ? copyTag(old) : new XmlElement(W, name);
  letters.text = text;
  if (text !== text.trim()) letters.set('space', 'preserve', XML);
  return letters;
}

function writeSpan(span: XmlElement, { relate, spans }: Writing): XmlElement {
  const written = copyTag(span);
  if (!span.origin && revisionKind(span)) written.set('id', NEW_ID, W);
  const address = span.get('id', R);
  if (address?.includes(':')) written.set('id', relate(address), R);
  for (const child of span.elements()) {
    if (child.namespace === W && PROPERTIES.has(child.local)) written.insert(copyElement(child));
    else if (child.is(W, 'sdtContent')) written.insert(copyTag(child));
  }
  if (spans.has(span)) {
    const properties = childOf(written, 'sdtPr');
    const id = childOf(properties, 'id');
    if (id) properties?.remove(id);
  }
  spans.add(span);
  return written;
}

/** For writing only: what is as in the file is copied from there, with all that it holds. */
const again = (element: XmlElement) =>
  element.origin && !element.changed
    ? new XmlElement(element.namespace, element.local, element.origin)
    : copyElement(element);
