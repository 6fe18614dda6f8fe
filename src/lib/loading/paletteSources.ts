import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';

/** What an offer is about; the palette shows one group after the other. */
export type PaletteGroupId = 'act' | 'patient' | 'tariff' | 'artifact' | 'go';

/** Something to do, or a place to go to. */
export interface PaletteOffer {
  id: string;
  group: PaletteGroupId;
  label: string;
  detail?: string;
  /** The keys that do the same. */
  shortcut?: string;
  href?: string;
  run?: () => unknown;
}

/**
 * Answers what is typed; nothing is typed yet when the palette opens. The signal ends what takes too
 * long: a source that gives it to its requests never holds up the others.
 */
export type OfferSource = (
  query: string,
  signal: AbortSignal,
) => readonly PaletteOffer[] | Promise<readonly PaletteOffer[]>;

const PATIENCE_MS = 1_500;

const sources = new Map<symbol, OfferSource>();

/**
 * An area hands in what the palette finds there; so does a page, for as long as it is open. Within a
 * group the sources follow each other as they came. Answers how to take this one out again.
 */
export function addPaletteSource(source: OfferSource): () => void {
  const key = Symbol();
  sources.set(key, source);
  return () => void sources.delete(key);
}

/** What all sources answer; one that fails leaves the others as they are. */
export async function askPaletteSources(
  query: string,
  signal: AbortSignal,
): Promise<PaletteOffer[]> {
  const inTime = AbortSignal.any([signal, AbortSignal.timeout(PATIENCE_MS)]);
  const answers = await Promise.all(
    [...sources.values()].map(async (source) => {
      try {
        return await source(query, inTime);
      } catch (failure) {
        if (!signal.aborted) console.error('[palette] a source failed', failure);
        return [];
      }
    }),
  );
  return answers.flat();
}

/** Whether each word typed begins a word of the texts, whatever the accents. */
export function answersQuery(query: string, ...texts: (string | undefined)[]): boolean {
  const words = wordsOf(texts.join(' '));
  return wordsOf(query).every((typed) => words.some((word) => word.startsWith(typed)));
}

function wordsOf(text: string): string[] {
  return foldDiacritics(text).match(/[\p{L}\p{N}]+/gu) ?? [];
}
