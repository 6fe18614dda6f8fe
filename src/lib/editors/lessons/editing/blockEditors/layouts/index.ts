import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { BlockEditor } from '../blockEditors.ts';
import AccordionBlockEditor from './AccordionBlockEditor.svelte';
import FlashcardBlockEditor from './FlashcardBlockEditor.svelte';
import ProcessBlockEditor from './ProcessBlockEditor.svelte';
import TabsBlockEditor from './TabsBlockEditor.svelte';
import TimelineBlockEditor from './TimelineBlockEditor.svelte';

/** Of blocks that lay texts out in panels and steps. */
export const editors: Readonly<Record<string, BlockEditor>> = {
  accordion: AccordionBlockEditor,
  tabs: TabsBlockEditor,
  flashcard_grid: FlashcardBlockEditor,
  flashcard_stack: FlashcardBlockEditor,
  process: ProcessBlockEditor,
  timeline: TimelineBlockEditor,
};

export const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};
