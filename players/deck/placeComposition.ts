import { placedFile } from '@dovrane/engines/deck/composition/placing/placer.ts';
import { fromPptx } from '@dovrane/engines/deck/snapshot/deckReader.ts';
import type { DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { deckSnapshotOf } from '@dovrane/engines/deck/snapshot/deckSnapshotOf.ts';
import type { PlayerDeckSource } from './playerDeckSource.ts';

/** Slides that were laid out as objects, to be played. Its questions can be answered. */
export async function placeComposition(compositionJson: string): Promise<DeckSnapshot> {
  return deckSnapshotOf(await read(JSON.parse(compositionJson)));
}

async function read(composition: unknown) {
  const { pptx } = await placedFile(composition, { imageRef: true });
  return fromPptx(pptx);
}

/** The same with its pictures and films; `readBeside` has those that lie beside the composition. */
export function compositionSource(
  composition: unknown,
  readBeside: PlayerDeckSource['assetBytes'],
): PlayerDeckSource {
  let reading: ReturnType<typeof read> | undefined;
  const deck = () => (reading ??= read(composition));
  return {
    deckJson: async () => JSON.stringify(deckSnapshotOf(await deck())),
    async assetBytes(name) {
      const own = (await deck()).mediaBytes(name);
      return own.length > 0 ? own : readBeside(name);
    },
  };
}
