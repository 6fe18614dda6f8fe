import { bringTexts } from '#lib/core/translate.svelte.ts';
import { assistantTexts } from './assistantTexts.ts';

/** Comes with the first question. */
export async function loadAssistant() {
  const [{ default: panel }] = await Promise.all([
    import('./LessonAssistant.svelte'),
    bringTexts(assistantTexts),
  ]);
  return panel;
}
