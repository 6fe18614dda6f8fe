import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { DeckRefused, type PresentationDocument } from './checkPresentationDeck.ts';

type Found = Uint8Array | undefined;

/** Plays what a package holds. Throws `DeckRefused` for slides that still have to be laid out. */
export function viewerDeckSource(
  presentation: PresentationDocument,
  readAsset: (path: string) => Found | Promise<Found>,
): PlayerDeckSource {
  if (presentation.slides.some((slide) => !('scene' in slide))) {
    throw new DeckRefused(translate('presentationViewer.notYet'));
  }
  const json = JSON.stringify(presentation);
  return {
    deckJson: async () => json,
    async assetBytes(name) {
      // It is somebody else's file that names it.
      if (!isSafeRelativePath(name)) return null;
      return (await readAsset(`assets/${name}`)) ?? (await readAsset(name)) ?? null;
    },
  };
}
