import { copyElement } from '../../../office/copyElement.ts';
import type { Relationship } from '../../../office/officePackage.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { partOf } from '../../read/names.ts';
import { oldPictureOf } from '../../read/oldPicture.ts';
import { DIAGRAM, R } from '../../../office/names.ts';
import { referenceTo } from '../../read/references.ts';
import { newElement } from '../looks/newElement.ts';

/** The attributes that name relationships. */
export const idsIn = (element: XmlElement) =>
  element.attributes.filter(({ namespace, value }) => namespace === R && value !== '');

/** A copy that names what it needs itself, wherever in the deck it stands. */
export function globalReferences(element: XmlElement, deck: DeckFile, part: string): XmlElement {
  const copy = copyElement(element);
  for (const one of Array.from(copy.all())) {
    if (one.local === 'oleObj') holdOldPicture(one, deck, part);
    const drawing = one.is(DIAGRAM, 'relIds') ? drawingOf(one, deck, part) : undefined;
    for (const { local, value } of idsIn(one)) {
      const target = deck.target(part, value);
      if (target) one.set(local, referenceTo(target), R);
    }
    if (drawing) one.set('drawing', referenceTo(drawing), R);
  }
  return copy;
}

/** The data of a diagram name the picture that it was last drawn with, by a relationship of the slide. */
function drawingOf(ids: XmlElement, deck: DeckFile, part: string): Relationship | undefined {
  const data = deck.target(part, ids.get('dm', R));
  const model = readable(deck.package, data?.target);
  const named = model && [...model.all()].find(({ local }) => local === 'dataModelExt');
  return deck.target(part, named?.get('relId'));
}

/** What older programs keep beside the slide, an object that leaves it holds itself, as newer ones write it. */
function holdOldPicture(object: XmlElement, deck: DeckFile, part: string): void {
  const isHeld = [...object.all()].some(({ local }) => local === 'pic');
  const found = isHeld ? undefined : oldPictureOf(object, deck.package, part);
  const picture = found && deck.target(found.drawing, found.id);
  if (!picture) return;
  const blip = newElement('<a:blip/>');
  blip.set('embed', referenceTo({ ...picture, type: 'image' }), R);
  const held = newElement(
    '<p:pic><p:nvPicPr><p:cNvPr id="0" name=""/><p:cNvPicPr/><p:nvPr/></p:nvPicPr><p:blipFill><a:stretch><a:fillRect/></a:stretch></p:blipFill><p:spPr><a:prstGeom prst="rect"><a:avLst/></a:prstGeom></p:spPr></p:pic>',
  );
  const fill = partOf(held, 'blipFill');
  fill?.insert(blip, fill.elements()[0]);
  object.set('spid', undefined);
  object.insert(held);
}
