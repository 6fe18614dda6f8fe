import { bringTexts } from '#lib/core/translate.svelte.ts';
import { blogTexts } from './blogTexts.ts';

/** Few people publish. */
export async function loadBlogForm() {
  const [{ default: form }] = await Promise.all([
    import('./BlogForm.svelte'),
    bringTexts(blogTexts),
  ]);
  return form;
}
