import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource } from '@dovrane/engines/deck/edit/save/sources.ts';
import { openDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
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
  if (!stored) return undefined;
  const source = sourceIn(stored);
  const first = source === '' ? undefined : bytesOf(sourceFile(source));
  if (first) await holdSource(first);
  try {
    const deck = openDvo(stored);
    for (const name of outsideNames(deck)) {
      const bytes = bytesOf(name);
      if (bytes) deck.outside.set(name, bytes);
    }
    return deck;
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}
