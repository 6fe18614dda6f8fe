import { translate } from '#lib/core/translate.svelte.ts';

/** What the finished film is called, after the one that it was made of. */
export function renderedName(film: string, mime: string): string {
  const name = film.replace(/\.\w+$/, '') || film;
  return translate('videoModal.renderedName', { name }) + (mime === 'video/mp4' ? '.mp4' : '.webm');
}
