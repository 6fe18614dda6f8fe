import { deckPackage } from '@dovrane/engines/deck/write/deckPackage.ts';
import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import { beside } from '../common/beside.ts';
import { keepFile, readOfficeFile, type Kept, type Lying } from '../common/officeFile.ts';

// All of this is done beside the service: nobody knows how much a presentation holds.

type NewDeck = Parameters<typeof newDeck>[0];

export const writeSlides = beside(import.meta.url, written);
export function written(place: Pick<Lying, 'folder'>, deck: NewDeck): Kept {
  return keepFile(place, newDeck(deck));
}

/** A presentation as a package of our own. */
export const packSlides = beside(import.meta.url, packed);
export function packed(file: Lying, title: string): Kept {
  return keepFile(file, deckPackage(readOfficeFile(file), title));
}
