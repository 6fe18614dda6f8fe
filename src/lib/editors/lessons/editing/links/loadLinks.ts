import { bringTexts } from '#lib/core/translate.svelte.ts';
import { linkTexts } from './linkTexts.ts';

/** Comes when somebody wants to hand out the lesson. */
export async function loadLinks() {
  const [{ default: panel }] = await Promise.all([
    import('./LessonLinks.svelte'),
    bringTexts(linkTexts),
  ]);
  return panel;
}
