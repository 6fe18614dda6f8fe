import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import {
  loadFallbackFont,
  loadLayoutEngine,
  loadUsedFonts,
} from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import { parseSnapshot, type DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { withoutAskedText } from './lesson/hasLesson.ts';
import type { PlayerDeckSource } from './playerDeckSource.ts';

export interface PlayerDeck {
  deck: SnapshotPresentation;
  fonts: { wanted: number; loaded: number };
  /** Pictures that the source does not have; their slides show where they belong. */
  mediaMissing: string[];
  free(): void;
}

/** A deck is shown in other letters before it is kept from those who wait for it. */
const LONGEST_WAIT_MS = 2500;

const wait = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms));

/** Rejects when the deck, or what draws it, cannot be read. */
export async function loadPlayerDeck(source: PlayerDeckSource): Promise<PlayerDeck> {
  globalThis.__DV_FONT_BASE ??= '/slides';
  const [json, { LayoutEngine }] = await Promise.all([source.deckJson(), loadLayoutEngine()]);
  const snapshot = withoutAskedText(parseSnapshot(json));
  const engine = new LayoutEngine();
  const named = { usedFonts: () => JSON.stringify(snapshot.fonts) };
  const loading = loadUsedFonts(named, engine);
  const fallback = await loadFallbackFont(engine);
  const inTime = await Promise.race([loading, wait(LONGEST_WAIT_MS)]);
  const loaded = inTime ?? 0;

  const names = source.readsLate
    ? []
    : new Set(snapshot.slides.flatMap(({ scene }) => sceneImageRefs(scene)));
  const files = new Map<string, Uint8Array>();
  const mediaMissing: string[] = [];
  for (const name of names) {
    // One by one: a source may be a server.
    const bytes = await source.assetBytes(name);
    if (bytes) files.set(name, bytes);
    else mediaMissing.push(name);
  }
  const late = { get: async (name: string) => (await source.assetBytes(name)) ?? undefined };
  const pictures = new SlidePictures(source.readsLate ? late : files);
  const layout = fallback + loaded > 0 ? engine : undefined;
  return {
    deck: new SnapshotPresentation(snapshot, {
      layout,
      images: pictures.images,
      pictures,
      lateFonts: inTime === undefined ? loading : undefined,
      readMedia: (name) => source.assetBytes(name),
      mediaAddress: (name) => source.mediaAddress?.(name),
    }),
    fonts: { wanted: snapshot.fonts.length, loaded },
    mediaMissing,
    free() {
      pictures.free();
      engine.free();
    },
  };
}

/** The same for a deck that is at hand as a whole. */
export async function openPayload({
  deck,
  media,
}: {
  deck: DeckSnapshot;
  media: Readonly<Record<string, Uint8Array>>;
}): Promise<SnapshotPresentation> {
  const opened = await loadPlayerDeck({
    deckJson: async () => JSON.stringify(deck),
    assetBytes: async (name) => (Object.hasOwn(media, name) ? (media[name] ?? null) : null),
  });
  return opened.deck;
}
