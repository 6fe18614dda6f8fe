import { copyElement } from '../../../office/copyElement.ts';
import type { OfficePackage, Relationship } from '../../../office/officePackage.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { mediaTypeOf } from '../../mediaType.ts';
import { DIAGRAM, R } from '../../../office/names.ts';
import { isOutside, OUTSIDE, readReference } from '../../read/references.ts';
import { idsIn } from '../now/globalReferences.ts';
import { copyPart } from './copyPart.ts';
import { cutToFit } from './cutToFit.ts';

/** Where saving takes what lies beside the deck, and which slides there are. */
export interface Beside {
  /** None when it is missing. */
  outside: (name: string) => Uint8Array;
  isThere: (slidePart: string) => boolean;
}

export const hasReferences = (element: XmlElement) =>
  [...element.all()].some((one) => idsIn(one).some(({ value }) => readReference(value)));

/** A copy of a part's tree with relationships of the part in the place of references. */
export function ownReferences(
  element: XmlElement,
  saved: OfficePackage,
  part: string,
  beside: Beside,
): XmlElement {
  const copy = copyElement(element);
  for (const one of Array.from(copy.all())) {
    const drawing = one.is(DIAGRAM, 'relIds') ? one.get('drawing', R) : undefined;
    if (drawing !== undefined) {
      relateDiagram(one, drawing, saved, part);
      continue;
    }
    for (const { local, value } of idsIn(one)) {
      const target = readReference(value);
      if (!target) continue;
      const isMissing = isOutside(target.target) && beside.outside(target.target).length === 0;
      if (target.type === 'slide' && !beside.isThere(target.target)) one.parent?.remove(one);
      else one.set(local, isMissing ? undefined : relate(saved, part, target, beside), R);
      if (isOutside(target.target) && !isMissing)
        cutToFit(one, beside.outside(target.target), saved);
    }
  }
  return copy;
}

/** Of relationships that newer programs brought along. */
const NEWER: Readonly<Record<string, string>> = {
  media: 'http://schemas.microsoft.com/office/2007/relationships/media',
  diagramDrawing: 'http://schemas.microsoft.com/office/2007/relationships/diagramDrawing',
  hdphoto: 'http://schemas.microsoft.com/office/2007/relationships/hdphoto',
};

/** Gives a slide a picture that none of its shapes shows. Answers the part; the name itself for what is not at hand. */
export function relatePicture(
  saved: OfficePackage,
  slide: string,
  name: string,
  beside: Pick<Beside, 'outside'>,
): string {
  const isThere = isOutside(name) ? beside.outside(name).length > 0 : saved.has(name);
  if (!isThere || !mediaTypeOf(name)?.startsWith('image/')) return name;
  relate(saved, slide, { type: 'image', target: name, external: false }, beside);
  return isOutside(name) ? inDeck(name) : name;
}

function relate(
  saved: OfficePackage,
  part: string,
  { type, target, external }: Omit<Relationship, 'id'>,
  { outside }: Pick<Beside, 'outside'>,
): string {
  // Two frames that show the same chart would change it for each other.
  const own =
    type === 'chart' ? copyPart(saved, target) : isOutside(target) ? inDeck(target) : target;
  if (isOutside(target) && !saved.has(own))
    saved.put(own, outside(target), mediaTypeOf(own) ?? UNKNOWN);
  const known = saved
    .relationships(part)
    .find((one) => one.type === type && one.target === own && one.external === external);
  return known?.id ?? saved.relate(part, NEWER[type] ?? type, own, external);
}

function relateDiagram(ids: XmlElement, drawing: string, saved: OfficePackage, part: string): void {
  const picture = readReference(drawing);
  const id =
    picture && saved.relate(part, NEWER['diagramDrawing'] ?? '', copyPart(saved, picture.target));
  ids.set('drawing', undefined, R);
  for (const { local, value } of idsIn(ids)) {
    const target = readReference(value);
    if (!target) continue;
    const own = local === 'dm' ? copyPart(saved, target.target) : target.target;
    ids.set(local, saved.relate(part, target.type, own), R);
    const named =
      local === 'dm' &&
      [...(saved.xml(own)?.all() ?? [])].find((one) => one.local === 'dataModelExt');
    if (named && id) named.set('relId', id);
  }
}

const UNKNOWN = 'application/octet-stream';
/** Those in other folders may have the same names. */
const inDeck = (name: string) =>
  `ppt/media/${name.replace(OUTSIDE, '').replace('current/', '').replaceAll('/', '-')}`;
