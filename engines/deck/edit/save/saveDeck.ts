import { OfficePackage } from '../../../office/officePackage.ts';
import { writeElement } from '../../../office/writeXml.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { A, R } from '../../../office/names.ts';
import { P, partOf } from '../../read/names.ts';
import { filesBeside } from '../../read/references.ts';
import { ROOT } from '../held/heldDeck.ts';
import { putHeldParts } from '../held/heldParts.ts';
import { saveRecords } from '../learning/saveRecords.ts';
import { isStandardPart } from '../now/layouts.ts';
import type { DeckWriter } from '../writer.ts';
import { asPlainDeck } from './asPlainDeck.ts';
import { dropUnreachable, reachableIn } from './dropUnreachable.ts';
import { hasReferences, ownReferences, relatePicture, type Beside } from './references.ts';
import { withBlockTexts } from './saveBlockTexts.ts';
import { saveDesign } from './saveDesign.ts';
import { saveLayout } from './saveLayout.ts';
import { saveNotes } from './saveNotes.ts';
import { saveReview } from './saveReview.ts';
import { saveSections } from './saveSections.ts';

const SLIDE_TYPE = 'application/vnd.openxmlformats-officedocument.presentationml.slide+xml';

/** The `.pptx` with all changes: what differs is written anew, and all else copied. */
export function saveDeck(
  writer: DeckWriter,
  language: string,
  outside: Beside['outside'],
): Uint8Array {
  const { source, now, deck, changes } = writer;
  const saved = new OfficePackage(source);
  asPlainDeck(saved, deck.presentationPart);
  const before = reachableIn(saved);
  const slides = now.slides();
  const parts = new Set(slides.map(({ part }) => part));
  const beside: Beside = { outside, isThere: (part) => parts.has(part) };
  putHeldParts(changes, saved);
  saveDesign(writer, saved);
  const laidOut = filesBeside(saved, deck.presentationPart);
  if (laidOut) saved.unrelate(deck.presentationPart, laidOut.id);
  for (const { key, part } of slides) {
    const isOfFile = now.isOfFile(key);
    const isAsking = now.blockTexts.on(key).size > 0;
    if (isOfFile && !isAsking && !laidOut && !now.isChanged(key)) continue;
    const shown = now.root(key);
    const asking = shown && withBlockTexts(writer, key, shown);
    const isNamingFiles = laidOut && shown && hasReferences(shown);
    const isWritten = isNamingFiles || now.isChanged(key) || !isOfFile;
    const root = asking ?? (isWritten ? shown : undefined);
    if (!root) continue;
    // Whoever reads the new part's relationships finds it there.
    if (!isOfFile) saved.put(part, new Uint8Array(), SLIDE_TYPE);
    const layout = now.layoutOf(key);
    if (layout !== undefined) relateLayout(writer, saved, part, layout);
    const own = hasReferences(root) ? ownReferences(root, saved, part, beside) : root;
    putSlide(writer, saved, { key, part, isOfFile }, inLanguage(own, language));
  }
  for (const { key, part } of slides) saveNotes(writer, saved, { key, part }, language);
  if (changes.made(ROOT) || slides.some(({ key }) => now.setOf(key)['section'] !== undefined)) {
    saveOrder(writer, saved);
  }
  saveReview(writer, saved);
  saveRecords(writer, saved, (picture, part) => relatePicture(saved, part, picture, beside));
  dropUnreachable(saved, before);
  return saved.save();
}

function putSlide(
  { deck }: DeckWriter,
  saved: OfficePackage,
  { part, isOfFile }: { key: string; part: string; isOfFile: boolean },
  root: XmlElement,
): void {
  const { origin } = root;
  if (isOfFile && origin) {
    const { text, start, end } = origin;
    saved.putText(part, text.slice(0, start) + writeElement(root) + text.slice(end), deck.package);
  } else {
    const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
    saved.put(part, new TextEncoder().encode(head + writeElement(root)), SLIDE_TYPE);
  }
}

function relateLayout(
  writer: DeckWriter,
  saved: OfficePackage,
  part: string,
  layout: string,
): void {
  if (isStandardPart(layout)) saveLayout(writer, saved, layout);
  const known = saved.relationships(part).find(({ type }) => type === 'slideLayout');
  if (known?.target === layout) return;
  if (known) saved.unrelate(part, known.id);
  saved.relate(part, 'slideLayout', layout);
}

/** Says of letters that were written here in which language they are: programs check their spelling by it. */
function inLanguage(slide: XmlElement, language: string): XmlElement {
  const runs = [...slide.all()].filter((one) => one.is(A, 'r') && !one.origin);
  for (const run of runs) {
    let look = partOf(run, 'rPr');
    if (!look) run.insert((look = new XmlElement(A, 'rPr')), run.children[0]);
    if (look.get('lang') === undefined) look.set('lang', language);
  }
  return slide;
}

/** Lists the slides as they are now. What is gone leaves the shows and sections that it was in, and no link leads there. */
function saveOrder(writer: DeckWriter, saved: OfficePackage): void {
  const { deck, now } = writer;
  const part = deck.presentationPart;
  const presentation = saved.xml(part);
  let list = partOf(presentation, 'sldIdLst');
  if (!presentation) return;
  if (!list) {
    list = new XmlElement(P, 'sldIdLst');
    const behind = ['sldMasterIdLst', 'notesMasterIdLst', 'handoutMasterIdLst'];
    const next = presentation.elements().find(({ local }) => !behind.includes(local));
    presentation.insert(list, next);
  }
  const rows = new Map(list.elements().map((row) => [targetOf(saved, part, row), row]));
  const there = new Set(now.slides().map((slide) => slide.part));
  for (const [target, row] of rows) {
    if (there.has(target)) continue;
    list.remove(row);
    forget(saved, part, presentation, row);
    removeLinks(saved, there, target);
  }
  for (const slide of now.slides()) {
    let row = rows.get(slide.part);
    if (!row) {
      row = new XmlElement(P, 'sldId');
      row.set('id', slide.key.replace('~', ''));
      row.set('id', saved.relate(part, 'slide', slide.part), R);
    }
    // Those that stay in their order are not moved, so that their blanks stay too.
    if (list.elements().indexOf(row) !== now.slides().indexOf(slide)) {
      list.insert(row, list.elements()[now.slides().indexOf(slide)]);
    }
  }
  saveSections(writer, presentation);
}

const targetOf = (saved: OfficePackage, part: string, row: XmlElement) => {
  const id = row.get('id', R);
  return saved.relationships(part).find((one) => one.id === id)?.target ?? '';
};

function forget(
  saved: OfficePackage,
  part: string,
  presentation: XmlElement,
  row: XmlElement,
): void {
  const id = row.get('id', R) ?? '';
  for (const one of Array.from(presentation.all())) {
    if (one.local === 'sld' && one.get('id', R) === id) one.parent?.remove(one);
  }
  saved.unrelate(part, id);
}

function removeLinks(saved: OfficePackage, there: ReadonlySet<string>, gone: string): void {
  for (const part of there) {
    const links = saved
      .relationships(part)
      .filter(({ type, target }) => type === 'slide' && target === gone);
    for (const { id } of links) {
      for (const one of Array.from(saved.xml(part)?.all() ?? [])) {
        if (one.local.startsWith('hlink') && one.get('id', R) === id) one.parent?.remove(one);
      }
      saved.unrelate(part, id);
    }
  }
}
