import { copyElement } from '../../../office/copyElement.ts';
import type { Relationship } from '../../../office/officePackage.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { DIAGRAM, R } from '../../../office/names.ts';
import { referenceTo } from '../../read/references.ts';

/** The attributes that name relationships. */
export const idsIn = (element: XmlElement) =>
  element.attributes.filter(({ namespace, value }) => namespace === R && value !== '');

/** A copy that names what it needs itself, wherever in the deck it stands. */
export function globalReferences(element: XmlElement, deck: DeckFile, part: string): XmlElement {
  const copy = copyElement(element);
  for (const one of Array.from(copy.all())) {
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
