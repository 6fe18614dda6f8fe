import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import type { PresentationDocument } from './checkPresentationDeck.ts';

type Found = Uint8Array | undefined;

/** Plays what a package holds: scenes, or objects that are placed first. */
export function viewerDeckSource(
  presentation: PresentationDocument,
  readAsset: (path: string) => Found | Promise<Found>,
): PlayerDeckSource {
  const assetBytes: PlayerDeckSource['assetBytes'] = async (name) => {
    // Decks name the folder of their artefact, which packages leave out.
    const path = name.replace(/^current\//, '');
    // It is somebody else's file that names it.
    if (!isSafeRelativePath(path)) return null;
    return (await readAsset(`assets/${path}`)) ?? (await readAsset(path)) ?? null;
  };
  if (presentation.slides.every((slide) => 'scene' in slide)) {
    const json = JSON.stringify(presentation);
    return { deckJson: async () => json, assetBytes };
  }
  const placing = async () => {
    const { compositionSource } = await import('@dovrane/players/deck/placeComposition.ts');
    return compositionSource(presentation, assetBytes);
  };
  let placed: ReturnType<typeof placing> | undefined;
  const source = () => (placed ??= placing());
  return {
    deckJson: async () => (await source()).deckJson(),
    assetBytes: async (name) => (await source()).assetBytes(name),
  };
}
