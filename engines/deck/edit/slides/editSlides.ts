import { writeElement } from '../../../office/writeXml.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { editText } from '../../../together/text.ts';
import { readable } from '../../read/deckFile.ts';
import { partOf } from '../../read/names.ts';
import { namesOf, placeholderOf } from '../../read/placeholders.ts';
import { NAMESPACES } from '../../write/deckParts.ts';
import { notesOf, ROOT, stepsOf } from '../held/heldDeck.ts';
import { shapesIn, treeOf } from '../held/slideTrees.ts';
import { LAYOUT } from '../now/deckNow.ts';
import { stepsIn } from '../looks/timeline.ts';
import { MADE } from '../now/shapesNow.ts';
import { globalReferences } from '../now/globalReferences.ts';
import { addNode, EDIT, keyAt, setProperty, type DeckWriter } from '../writer.ts';
import { keepChapter } from '../learning/chapters.ts';
import { copyBlocks } from '../learning/copyBlocks.ts';
import { ensureLayout, FEET, layoutPart } from '../now/layouts.ts';
import { besideIn, keepSection } from './editSections.ts';

const FIRST_ID = 256;
const LAST_ID = 2_147_483_647;

/** Its number is the slide's id in files. Random, or two that are added at the same time would be one. */
function newKey({ now }: DeckWriter): string {
  const taken = new Set(now.slides().map(({ key }) => key.replace('~', '')));
  for (;;) {
    const id = `${FIRST_ID + Math.floor(Math.random() * (LAST_ID - FIRST_ID))}`;
    if (!taken.has(id)) return `~${id}`;
  }
}

export interface NewSlide {
  layout: string | undefined;
  /** Without its shapes. */
  xml: string;
  shapes: readonly string[];
}

const EMPTY_SLIDE = `<p:sld ${NAMESPACES}><p:cSld><p:spTree><p:nvGrpSpPr><p:cNvPr id="1" name=""/><p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr/></p:spTree></p:cSld><p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr></p:sld>`;

/** Must be called within an edit that names the deck. */
export function putSlide(
  writer: DeckWriter,
  behind: string,
  { layout, xml, shapes }: NewSlide,
): string {
  const key = newKey(writer);
  const { changes } = writer;
  changes.set(key, MADE, xml);
  if (layout !== undefined) changes.set(key, LAYOUT, layout);
  let last: string | undefined;
  for (const shape of shapes) last = addNode(writer, key, shape, last);
  changes.place(key, ROOT, behind || undefined);
  return key;
}

export function addSlide(writer: DeckWriter, behind: string, layoutId: string): string {
  const { deck, changes, now } = writer;
  const layout = layoutPart(deck, layoutId);
  if (layout === undefined || (behind !== '' && now.indexOf(behind) < 0)) return '';
  ensureLayout(deck, layout);
  const tree = treeOf(readable(deck.package, layout));
  const before = behind === '' ? undefined : now.root(behind);
  const shapes = placesOf(tree, feetOf(before)).map((shape, at) => filledPlace(shape, at + 2));
  return changes.edit(EDIT, [ROOT], () =>
    putSlide(writer, behind, { layout, xml: EMPTY_SLIDE, shapes }),
  );
}

/** The next slide has the layout of the one before, but a title slide is followed by contents. */
export function addSlideAfter(writer: DeckWriter, behind: string): string {
  const { now, deck } = writer;
  const layout = behind === '' ? undefined : now.layoutOf(behind);
  const type = readable(deck.package, layout)?.get('type');
  const isOpening = layout === undefined || type === 'title';
  return addSlide(writer, behind, isOpening ? 'std-obj' : layout);
}

const typeOf = (shape: XmlElement) => placeholderOf(shape)?.get('type') ?? 'obj';

/** What stands at the foot of a slide also stands at that of the next. */
const feetOf = (slide: XmlElement | undefined) =>
  new Set(shapesIn(treeOf(slide)).flatMap((shape) => (placeholderOf(shape) ? typeOf(shape) : [])));

const placesOf = (layout: XmlElement | undefined, feet: ReadonlySet<string>) =>
  shapesIn(layout).filter(
    (shape) =>
      placeholderOf(shape) !== undefined &&
      (!FEET.includes(typeOf(shape)) || feet.has(typeOf(shape))),
  );

/** A shape that fills a place of the layout and holds nothing yet; at the foot, what the layout says there. */
function filledPlace(shape: XmlElement, id: number): string {
  const place = placeholderOf(shape);
  const name = partOf(namesOf(shape), 'cNvPr')?.get('name') ?? '';
  const isFoot = FEET.includes(typeOf(shape));
  const first = isFoot ? partOf(partOf(shape, 'txBody'), 'p') : undefined;
  const escaped = name.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');
  return `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="${escaped}"/><p:cNvSpPr><a:spLocks noGrp="1"/></p:cNvSpPr><p:nvPr>${place ? writeElement(place) : ''}</p:nvPr></p:nvSpPr><p:spPr/><p:txBody><a:bodyPr/><a:lstStyle/>${first ? writeElement(first) : '<a:p/>'}</p:txBody></p:sp>`;
}

export function duplicateSlide(writer: DeckWriter, key: string, behind = key): string {
  const { deck, now, changes } = writer;
  const root = now.root(key);
  const part = now.slides().find((one) => one.key === key)?.part ?? '';
  if (!root) return '';
  const whole = globalReferences(root, deck, part);
  const tree = treeOf(whole);
  const shapes = shapesIn(tree).map((shape) => writeElement(shape));
  for (const shape of shapesIn(tree)) tree?.remove(shape);
  const steps = stepsIn(root).map((_, at) => `step${at}`);
  return changes.edit(EDIT, [ROOT, key], () => {
    const made = putSlide(writer, behind, {
      layout: now.layoutOf(key),
      xml: writeElement(whole),
      shapes,
    });
    const notes = now.notes(key);
    if (notes) changes.text(notesOf(made)).insert(0, notes);
    changes.placeNew(
      steps.map((step) => `${made}.${step}`),
      stepsOf(made),
    );
    copyBlocks(writer, writer, new Map([[key, made]]));
    return made;
  });
}

export function moveSlide(writer: DeckWriter, key: string, behind: string): boolean {
  const { changes, now } = writer;
  const all = now.slides().map((one) => one.key);
  const [from, to] = [all.indexOf(key), behind === '' ? -1 : all.indexOf(behind)];
  if (from < 0 || (behind !== '' && to < 0) || key === behind || to === from - 1) return false;
  changes.edit(EDIT, [ROOT, key, ...besideIn(writer, key)], () => {
    keepSection(writer, key);
    keepChapter(writer, key);
    changes.place(key, ROOT, behind || undefined);
  });
  return true;
}

export function deleteSlide(writer: DeckWriter, key: string): boolean {
  const { changes, now } = writer;
  if (now.indexOf(key) < 0 || now.slides().length < 2) return false;
  changes.edit(EDIT, [ROOT, key], () => changes.remove(key));
  return true;
}

/** Written as the difference to what stands there, so that others can write in it too. */
export function setNotes(writer: DeckWriter, slide: number, text: string): boolean {
  const key = keyAt(writer, slide);
  const { changes, now } = writer;
  const [before, next] = [key === undefined ? '' : now.notes(key), text.replaceAll(/\r\n?/g, '\n')];
  if (key === undefined || before === next) return false;
  let at = 0;
  while (at < Math.min(before.length, next.length) && before[at] === next[at]) at += 1;
  let end = 0;
  const most = Math.min(before.length, next.length) - at;
  while (end < most && before.at(-1 - end) === next.at(-1 - end)) end += 1;
  const edit = { at, remove: before.length - end - at, insert: next.slice(at, next.length - end) };
  changes.edit(EDIT, [notesOf(key)], () => editText(changes.text(notesOf(key)), edit));
  return true;
}

/** Its shapes go on filling the places that have the same name in the other layout. */
export function setLayout(writer: DeckWriter, key: string, layoutId: string): boolean {
  const { deck, now } = writer;
  const layout = layoutPart(deck, layoutId);
  if (layout === undefined || now.indexOf(key) < 0 || now.layoutOf(key) === layout) return false;
  ensureLayout(deck, layout);
  return setProperty(writer, key, LAYOUT, layout);
}

/** A slide that is passed over when the deck is shown. */
export const setHidden = (writer: DeckWriter, key: string, hidden: boolean): boolean =>
  writer.now.isHidden(key) !== hidden && setSlide(writer, key, 'hidden', hidden ? '1' : '0');

/** Six digits; "" for that of the layout. */
export const setBackground = (writer: DeckWriter, key: string, colour: string): boolean =>
  setSlide(writer, key, 'background', colour);

/** The kinds of scenes; "" takes it away. */
export const setTransition = (
  writer: DeckWriter,
  key: string,
  kind: string,
  direction: string,
): boolean => setSlide(writer, key, 'transition', kind && `${kind},${direction}`);

const setSlide = (writer: DeckWriter, key: string, name: string, value: string) =>
  key !== '' && setProperty(writer, key, name, value);
