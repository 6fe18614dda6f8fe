import { freeName } from '../../../office/freeName.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import { escapeText } from '../../../office/xmlEscapes.ts';
import type { DeckFile } from '../../read/deckFile.ts';
import { LEARNING_LAYER, learningPartOf, type LayerInFile } from '../../read/learningLayer.ts';

export function saveLearning(
  deck: Pick<DeckFile, 'package' | 'presentationPart'>,
  saved: OfficePackage,
  layer: LayerInFile,
): void {
  const known = learningPartOf(deck);
  const part = known ?? freeName(saved, 'customXml/item1.xml');
  const xml = `<layer xmlns="${LEARNING_LAYER}">${escapeText(JSON.stringify(layer))}</layer>`;
  saved.put(part, new TextEncoder().encode(xml), 'application/xml');
  if (known === undefined) saved.relate(deck.presentationPart, 'customXml', part);
}
