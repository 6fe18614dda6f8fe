import { blankDeck } from '@dovrane/engines/deck/edit/new/blankDeck.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { acceptAll } from '@dovrane/engines/deck/edit/review/acceptAll.ts';
import { sourceIn } from '@dovrane/engines/deck/edit/save/dvo.ts';
import { holdSource } from '@dovrane/engines/deck/edit/save/sources.ts';
import {
  openDvo,
  sourceOf,
  toDvo,
  toPptx,
  toWholeDvo,
} from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactExport, ReadFile } from '../area/artifactExport.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';

/** Opens a stored deck; undefined when it cannot be read. Close it by `free`. */
async function openStored(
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

const exported = (
  format: string,
  type: string,
  write: (deck: OpenDeck) => Uint8Array | Promise<Uint8Array>,
): ArtifactExport => ({
  kind: 'dvp',
  format,
  type,
  async write(files, read) {
    const deck = await openStored(files, read);
    if (!deck) return undefined;
    try {
      return await write(deck);
    } finally {
      deck.free();
    }
  },
});

/** A deck leaves the service as a file for office programs, or whole, as our own. */
export const deckExports: readonly ArtifactExport[] = [
  {
    ...exported(
      'pptx',
      'application/vnd.openxmlformats-officedocument.presentationml.presentation',
      (deck) => {
        // Office programs know no tracked text.
        acceptAll(deck);
        return toPptx(deck, 'en');
      },
    ),
    isUsual: true,
  },
  exported('dvo', 'application/octet-stream', toWholeDvo),
];

/** The files of a deck before anybody has written in it. */
export async function beginDeck(): Promise<ReadonlyMap<string, Uint8Array>> {
  startTogether();
  using deck = new OpenDeck(blankDeck());
  const { sha256, bytes } = await sourceOf(deck);
  return new Map([
    [DECK_FILE, toDvo(deck)],
    [sourceFile(sha256), bytes],
  ]);
}
