import { copyElement } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { openDocumentFile, type DocumentFile } from '../file/documentFile.ts';
import { childOf, W } from '../file/names.ts';
import { placeProperty } from '../writing/putProperty.ts';
import { blockKey } from './blockKey.ts';
import { writeWordsOver, type Rewritten } from './wordsOver.ts';

/** Copies something of one file for another; nothing where that lacks what it refers to. */
export type Bring = (element: XmlElement) => XmlElement | undefined;

/** A paragraph that two have changed, in what they began with and in what each made of it. */
export interface Both extends Rewritten {
  theirs: XmlElement;
}

/**
 * Writes into paragraphs of `file` what was changed in ours. Null where somebody has to decide. `ours` are the bytes of
 * the file from which they come.
 */
export function joinParagraphs(
  file: DocumentFile,
  paragraphs: readonly Both[],
  ours: Uint8Array,
  bring: { ours: Bring; before: (to: DocumentFile) => Bring },
): Uint8Array | null {
  for (const { now, before, theirs } of paragraphs) {
    if (!bringProperties(now, before, theirs, bring.ours)) return null;
  }
  const rehearsal = openDocumentFile(ours);
  const { body } = rehearsal;
  const all = body.elements();
  const bringBefore = bring.before(rehearsal);
  const versions: XmlElement[] = [];
  for (const { now, before } of paragraphs) {
    const copy = bringBefore(before);
    if (!copy) return null;
    setProperties(copy, childOf(now, 'pPr'));
    versions.push(copyElement(now), copy);
  }
  for (const element of all.toReversed()) if (!element.is(W, 'sectPr')) body.remove(element);
  const [section] = body.elements();
  for (const version of versions) body.insert(version, section);
  const places = file.body.elements();
  return writeWordsOver(
    rehearsal.parts.save(),
    file.parts.save(),
    paragraphs.map(({ theirs }) => places.indexOf(theirs)),
  );
}

function setProperties(paragraph: XmlElement, properties: XmlElement | undefined): void {
  const old = childOf(paragraph, 'pPr');
  if (properties) paragraph.insert(copyElement(properties), old ?? paragraph.children[0]);
  if (old) paragraph.remove(old);
}

/** Each property that was changed here; false when one refers to something that is not there. */
function bringProperties(
  now: XmlElement,
  before: XmlElement,
  theirs: XmlElement,
  bring: Bring,
): boolean {
  const [own, old] = [now, before].map((paragraph) => {
    const properties = childOf(paragraph, 'pPr')?.elements() ?? [];
    return new Map(properties.map((one) => [one.local, one]));
  });
  const changed = [...new Set([...(own?.keys() ?? []), ...(old?.keys() ?? [])])].filter((name) => {
    const [is, was] = [own?.get(name), old?.get(name)];
    return (is && blockKey(is)) !== (was && blockKey(was));
  });
  if (changed.length === 0) return true;
  let properties = childOf(theirs, 'pPr');
  if (!properties) {
    properties = new XmlElement(W, 'pPr');
    theirs.insert(properties, theirs.children[0]);
  }
  for (const name of changed) {
    const is = own?.get(name);
    const brought = is && bring(is);
    if (is && !brought) return false;
    const was = childOf(properties, name);
    if (brought) placeProperty(properties, brought);
    else if (was) properties.remove(was);
  }
  return true;
}
