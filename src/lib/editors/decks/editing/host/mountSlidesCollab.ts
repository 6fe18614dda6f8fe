import { playerTexts } from '@dovrane/players/words/playerTexts.ts';
import { mount, unmount } from 'svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { editorTexts } from '../texts/editorTexts.ts';
import DeckHost from './DeckHost.svelte';
import type { SlidesOptions } from './slidesOptions.ts';

/** Opens the deck of an artefact in a place of the page; answers how to close it. */
export async function mountSlidesCollab(
  container: HTMLElement,
  options: SlidesOptions,
): Promise<() => void> {
  await bringTexts(editorTexts, playerTexts);
  const host = mount(DeckHost, { target: container, props: { options } });
  return () => void unmount(host);
}
