import { placedFile } from '@dovrane/engines/deck/composition/placing/placer.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { sourceOf, toDvo, toPptx } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { holdBack } from '@dovrane/engines/deck/edit/slides/heldBack.ts';
import { deckPackage } from '@dovrane/engines/deck/write/deckPackage.ts';
import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import { beside } from '../common/beside.ts';
import { readContent } from '../common/contents.ts';
import { keepFile, readOfficeFile, type Kept, type Lying } from '../common/officeFile.ts';
import { openStored } from './openStored.ts';

// All of this is done beside the service: nobody knows how much a presentation holds.

type NewDeck = Parameters<typeof newDeck>[0];
type Place = Pick<Lying, 'folder'>;

/** The stored files of a deck that holds all slides, and shows the first one; the others wait, by their keys. */
export const writeSlides = beside(import.meta.url, written);
export async function written(
  place: Place,
  slides: NewDeck,
): Promise<{ files: ArtifactFile[]; keys: string[] }> {
  startTogether();
  const deck = new OpenDeck(newDeck(slides));
  try {
    const keys = slideKeys(deck);
    holdBack(deck, keys.slice(1));
    return { files: await storedFiles(place, deck), keys };
  } finally {
    deck.free();
  }
}

/** The stored files of the deck in which a presentation is edited. */
export const takeOver = beside(import.meta.url, takenOver);
export async function takenOver(file: Lying): Promise<ArtifactFile[]> {
  startTogether();
  const deck = new OpenDeck(readOfficeFile(file));
  try {
    return await storedFiles(file, deck);
  } finally {
    deck.free();
  }
}

/** The stored files of the deck that slides become which were laid out as objects, and what was lost on the way. */
export const placeSlides = beside(import.meta.url, placed);
export async function placed(
  file: Lying,
): Promise<{ files: ArtifactFile[]; warnings: string[] } | undefined> {
  const bytes = readContent(file, file.sha256);
  if (!bytes) return undefined;
  startTogether();
  const composition: unknown = JSON.parse(new TextDecoder().decode(bytes));
  const options = { imageRef: true, findIcon: findOutline };
  const { pptx, warnings } = await placedFile(composition, options);
  const deck = new OpenDeck(pptx);
  try {
    return { files: await storedFiles(file, deck), warnings };
  } finally {
    deck.free();
  }
}

async function storedFiles(place: Place, deck: OpenDeck): Promise<ArtifactFile[]> {
  const { sha256, bytes } = await sourceOf(deck);
  return [
    { path: DECK_FILE, ...keepFile(place, toDvo(deck)) },
    { path: sourceFile(sha256), ...keepFile(place, bytes) },
  ];
}

/** A presentation as a package of our own. */
export const packSlides = beside(import.meta.url, packed);
export function packed(file: Lying, title: string): Kept {
  return keepFile(file, deckPackage(readOfficeFile(file), title));
}

/** The same for a deck that people edit. */
export const packDeck = beside(import.meta.url, packedDeck);
export async function packedDeck(
  place: Place,
  files: readonly ArtifactFile[],
  title: string,
): Promise<Kept | undefined> {
  const deck = await openStored(files, ({ sha256 }) => readContent(place, sha256));
  if (!deck) return undefined;
  try {
    return keepFile(place, deckPackage(toPptx(deck, 'en'), title));
  } finally {
    deck.free();
  }
}
