import type { OfficePackage } from '../../../office/officePackage.ts';
import { escapeText } from '../../../office/xmlEscapes.ts';
import { freeName } from '../../../office/freeName.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';

/** A part of its own within a `.pptx`, which other programs keep and leave alone. */
const LEARNING_LAYER = 'urn:dovrane:learning';

export type LayerInFile = Readonly<Record<string, Readonly<Record<string, unknown>>>>;

const partIn = ({ package: file, presentationPart }: DeckFile): string | undefined =>
  file
    .relationships(presentationPart)
    .find(
      ({ type, target, external }) =>
        type === 'customXml' && !external && readable(file, target)?.namespace === LEARNING_LAYER,
    )?.target;

/** Records by their ids, by the names of their kinds. */
export function learningInFile(deck: DeckFile): LayerInFile {
  const part = partIn(deck);
  const text = part === undefined ? undefined : readable(deck.package, part)?.text;
  try {
    return Object(JSON.parse(text ?? '{}'));
  } catch {
    // Another program has written into it: the slides are there all the same.
    return {};
  }
}

export function saveLearning(deck: DeckFile, saved: OfficePackage, layer: LayerInFile): void {
  const known = partIn(deck);
  const part = known ?? freeName(saved, 'customXml/item1.xml');
  const xml = `<layer xmlns="${LEARNING_LAYER}">${escapeText(JSON.stringify(layer))}</layer>`;
  saved.put(part, new TextEncoder().encode(xml), 'application/xml');
  if (known === undefined) saved.relate(deck.presentationPart, 'customXml', part);
}
