import { placedFile } from '@dovrane/engines/deck/composition/placing/placer.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource } from '@dovrane/engines/deck/edit/save/sources.ts';
import { openDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { COMPOSITION_FILE, DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { ReadFile } from '../area/artifactExport.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';

/** Opens a stored deck; undefined when it cannot be read. Close it by `free`. */
export async function openStored(
  files: readonly ArtifactFile[],
  read: ReadFile,
): Promise<OpenDeck | undefined> {
  startTogether();
  const bytesOf = (path: string) => {
    const file = files.find((one) => one.path === path);
    return file && read(file);
  };
  const stored = bytesOf(DECK_FILE);
  if (!stored) return openComposition(bytesOf);
  const source = sourceIn(stored);
  const first = source === '' ? undefined : bytesOf(sourceFile(source));
  if (first) await holdSource(first);
  try {
    const deck = openDvo(stored);
    return withFiles(deck, bytesOf);
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

type Bytes = (path: string) => Uint8Array | undefined;

function withFiles(deck: OpenDeck, bytesOf: Bytes): OpenDeck {
  for (const name of outsideNames(deck)) {
    const bytes = bytesOf(name);
    if (bytes) deck.outside.set(name, bytes);
  }
  return deck;
}

/** A deck whose slides were only laid out as objects so far. */
async function openComposition(bytesOf: Bytes): Promise<OpenDeck | undefined> {
  const file = bytesOf(COMPOSITION_FILE);
  if (!file) return undefined;
  try {
    const composition: unknown = JSON.parse(new TextDecoder().decode(file));
    const options = { imageRef: true, findIcon: findOutline };
    return withFiles(new OpenDeck((await placedFile(composition, options)).pptx), bytesOf);
  } catch (error) {
    if (error instanceof UnreadableFile || error instanceof SyntaxError) return undefined;
    throw error;
  }
}
