import {
  loadFallbackFont,
  loadLayoutEngine,
} from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { hiddenSlides, slideName, unreadableSlides } from '@dovrane/engines/deck/edit/reading.ts';
import { toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { slideCaptionOf } from '@dovrane/engines/deck/snapshot/slideCaptionOf.ts';
import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { slideWords } from '@dovrane/players/deck/playing/slideWords.ts';
import { COMPOSITION_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { drawSlide } from '../drawing/drawSlide.ts';
import { HeldSlides } from '../editing/canvas/heldSlides.ts';
import { openStored, type ReadFile } from './openStored.ts';

/** A stored deck, whose slides are drawn one by one. */
export interface ThumbnailSource {
  slideCount: number;
  /** Width over height. */
  aspect: number;
  /** The places of slides that are passed over. Asks all slides, so show the first one before. */
  readonly hidden: readonly number[];
  /** -1 when there is none. */
  indexOfUid(uid: string): number;
  captionOf(slide: number): string;
  /** Line by line, for those who do not see it. */
  wordsOf(slide: number): string[];
  /** `width` in pixels of the page. */
  draw(canvas: HTMLCanvasElement, slide: number, width: number): Promise<Drawn>;
  free(): void;
}

export type Drawn = { ok: true } | { ok: false; reason: 'out-of-range' | 'unreadable' };

/** One for all stored decks; nothing when there are no letters. */
let letters: Promise<LayoutEngine | undefined> | undefined;

async function openLetters(): Promise<LayoutEngine | undefined> {
  globalThis.__DV_FONT_BASE ??= '/slides';
  const layout = new (await loadLayoutEngine()).LayoutEngine();
  return (await loadFallbackFont(layout)) > 0 ? layout : undefined;
}

/** Null when no deck is stored. Rejects with `ThumbnailsRefused` for one that cannot be read. */
export async function openStoredDeck(read: ReadFile): Promise<ThumbnailSource | null> {
  const bytes = (await read(DECK_FILE)) ?? (await placedDeck(await read(COMPOSITION_FILE)));
  return bytes && openThumbnails(bytes, read);
}

/** Slides that were laid out as objects, as a stored deck. */
async function placedDeck(composition: Uint8Array | null): Promise<Uint8Array | null> {
  if (!composition) return null;
  const { placedFile } = await import('@dovrane/engines/deck/composition/placing/placer.ts');
  const read: unknown = JSON.parse(new TextDecoder().decode(composition));
  const [{ pptx }] = await Promise.all([placedFile(read, { imageRef: true }), loadTogether()]);
  const deck = new OpenDeck(pptx);
  try {
    return await toWholeDvo(deck);
  } finally {
    deck.free();
  }
}

/** `read` fetches what lies beside the deck. */
export async function openThumbnails(dvo: Uint8Array, read?: ReadFile): Promise<ThumbnailSource> {
  letters ??= openLetters();
  // What fails is tried again with the next deck.
  letters.then(
    (found) => found ?? (letters = undefined),
    () => (letters = undefined),
  );
  const [layout, core] = await Promise.all([letters, openStored(dvo, read)]);
  const slides = new HeldSlides(core, () => {});
  const pictures = new SlidePictures({
    async get(name) {
      const own = mediaBytes(core, name);
      if (own.length > 0) return own;
      // A slide is shown without what cannot be had.
      return (await read?.(name).catch(() => null)) ?? undefined;
    },
  });
  const [wide, high] = slides.size;
  const captions = new Map<number, string>();
  let hidden: readonly number[] | undefined;
  let isFree = false;
  let queue: Promise<unknown> = Promise.resolve();

  const isUnreadable = (slide: number) => (
    slides.of(slide),
    unreadableSlides(core).includes(slide)
  );

  async function paint(canvas: HTMLCanvasElement, slide: number, width: number): Promise<Drawn> {
    const isThere = () => !isFree && slide >= 0 && slide < slides.count;
    if (!isThere()) return { ok: false, reason: 'out-of-range' };
    const context = isUnreadable(slide) ? null : canvas.getContext('2d');
    if (!context) return { ok: false, reason: 'unreadable' };
    canvas.width = Math.max(1, Math.round(width * Math.min(2, devicePixelRatio || 1)));
    canvas.height = Math.max(1, Math.round((canvas.width * high) / wide));
    const material = { slideWidth: wide, layout, pictures, isWanted: isThere };
    await drawSlide(context, slides.of(slide), material);
    return isThere() ? { ok: true } : { ok: false, reason: 'out-of-range' };
  }

  return {
    slideCount: slides.count,
    aspect: wide / high,
    get hidden() {
      if (!isFree) hidden ??= hiddenSlides(core);
      return hidden ?? [];
    },
    indexOfUid: (uid) => (isFree || uid === '' ? -1 : slides.keys.indexOf(uid)),
    captionOf(slide) {
      const key = slides.keys[slide];
      if (isFree || key === undefined) return '';
      const caption =
        captions.get(slide) ?? (slideName(core, key) || slideCaptionOf(slides.of(slide)));
      captions.set(slide, caption);
      return caption;
    },
    wordsOf: (slide) => (isFree ? [] : slideWords(slides.of(slide), () => undefined)),
    draw(canvas, slide, width) {
      // One after the other, so that only the pictures of one slide are there.
      const drawn = queue.then(() => paint(canvas, slide, width));
      queue = drawn.catch(() => {});
      return drawn;
    },
    free() {
      if (isFree) return;
      isFree = true;
      pictures.free();
      slides.free();
      core.free();
    },
  };
}
