import type { OfficePackage } from '../../../office/officePackage.ts';
import { designNow, layDesign } from '../now/designs.ts';
import type { DeckWriter } from '../writer.ts';

export function saveDesign(writer: DeckWriter, saved: OfficePackage): void {
  const design = designNow(writer.changes);
  if (design) layDesign(saved, writer.deck.presentationPart, design.look);
}
