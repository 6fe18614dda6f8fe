import { untrack } from 'svelte';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import type { ImageHit } from './imageHit.ts';
import { insertHit } from './insertHit.ts';
import { recordCredit } from './recordCredit.ts';
import { UNAVAILABLE } from './search/askForHits.ts';
import { searchIllustrations } from './search/searchIllustrations.ts';
import { searchOpenverse } from './search/searchOpenverse.ts';
import { searchWikimediaCommons } from './search/searchWikimediaCommons.ts';

export type ImageSource = 'illustrations' | 'commons' | 'openverse';

export const imageSources = (t: EditorTranslator): { id: ImageSource; label: string }[] => [
  { id: 'illustrations', label: t('imgIllustrations') },
  { id: 'commons', label: 'Commons' },
  { id: 'openverse', label: 'Openverse' },
];

interface ImageSearchState {
  query: string;
  source: ImageSource;
  results: readonly ImageHit[];
  loading: boolean;
  inserting: boolean;
  /** Empty for none. */
  error: string;
}

/** What may change while the pane lives is read anew each time. */
interface Surroundings {
  t(): EditorTranslator;
  editor(): PresentationEditor;
  /** Of the deck. */
  design(): string;
  open(): boolean;
  /** Where a chosen picture goes, unless that is the slide. */
  put?: (hit: ImageHit) => ReturnType<typeof insertHit>;
}

/** The pane that finds pictures; call it while a component begins. */
export function createImageSearchPane({ t, editor, design, open, put }: Surroundings) {
  const pane = $state<ImageSearchState>({
    query: '',
    source: 'illustrations',
    results: [],
    loading: false,
    inserting: false,
    error: '',
  });
  let listedIn: string | undefined;

  const SEARCHES: Record<ImageSource, () => Promise<readonly ImageHit[]>> = {
    illustrations: () => searchIllustrations(pane.query, (listedIn = design())),
    commons: () => searchWikimediaCommons(pane.query),
    openverse: () => searchOpenverse(pane.query),
  };

  async function search(): Promise<void> {
    if (pane.loading) return;
    const { source } = pane;
    pane.error = '';
    if (!pane.query.trim() && source !== 'illustrations') {
      pane.results = [];
      return;
    }
    pane.loading = true;
    const hits = await SEARCHES[source]();
    pane.loading = false;
    // Somebody who has chosen another source meanwhile waits for that one.
    if (pane.source !== source) return search();
    pane.results = hits;
    if (hits.length === 0) {
      pane.error = t()(hits === UNAVAILABLE ? 'imgSearchUnavailable' : 'imgNoResult');
    }
  }

  async function onSlide(hit: ImageHit) {
    const into = editor();
    const outcome = await insertHit(into, hit);
    if (outcome === 'inserted') recordCredit(into, t(), hit);
    return outcome;
  }

  async function insert(hit: ImageHit): Promise<void> {
    if (pane.inserting) return;
    pane.inserting = true;
    pane.error = '';
    try {
      const outcome = await (put ?? onSlide)(hit);
      if (outcome !== 'inserted')
        pane.error = t()(outcome === 'unreadable' ? 'imgInsertBlockedCors' : 'imgInsertError');
    } catch (error) {
      console.warn('[pictures]', error);
      pane.error = t()('imgInsertError');
    }
    pane.inserting = false;
  }

  // Whoever opens the pane finds our own pictures there, in the design that the deck has by then.
  $effect(() => {
    if (open() && pane.source === 'illustrations' && design() !== listedIn)
      untrack(() => void search());
  });

  return Object.assign(pane, { search, insert });
}
