import type { EditorView } from '@tiptap/pm/view';
import { mount, unmount } from 'svelte';
import type { LessonWords } from '../texts/lessonWords.ts';
import BlockGutter from './BlockGutter.svelte';

export interface GutterOptions {
  words: LessonWords;
  /** Until somebody points elsewhere, or writes on. */
  hideControls: () => void;
  onProperties: (place: number) => void;
  /** Offers blocks in a place of its own; without it there is a palette at the block. */
  onLibrary?: ((place: number) => void) | undefined;
}

/** The controls of the block that stands at a place, to be laid around it. */
export function blockGutter(
  view: EditorView,
  placeOf: () => number | undefined,
  options: GutterOptions,
): { layer: HTMLElement; close: () => void } {
  const layer = document.createElement('div');
  layer.contentEditable = 'false';
  const drawn = mount(BlockGutter, { target: layer, props: { view, placeOf, ...options } });
  return { layer, close: () => void unmount(drawn) };
}
