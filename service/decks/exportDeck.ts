import { blankDeck } from '@dovrane/engines/deck/edit/new/blankDeck.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { acceptAll } from '@dovrane/engines/deck/edit/review/acceptAll.ts';
import { sourceOf, toDvo, toPptx, toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { DECK_FILE, sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactExport } from '../area/artifactExport.ts';
import { openStored } from './openStored.ts';
import { deckPackages } from './packageDeck.ts';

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
    isMailed: true,
  },
  exported('dvo', 'application/octet-stream', toWholeDvo),
  ...deckPackages,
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
