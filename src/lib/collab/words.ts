import type { ParamsOf } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type french from './texts/fr.ts';

/**
 * The words that all editors share. They come with the texts of this area, which only pages with an editor
 * bring.
 */
export type CollabWord = keyof (typeof french)['collab'];

export type CollabWords = <Word extends CollabWord>(
  word: Word,
  ...params: ParamsOf<`collab.${Word}`>
) => string;

/** For components: what they draw with it is drawn again in another language. */
export function collabWords(): CollabWords {
  return (word, ...params) => t(`collab.${word}`, ...params);
}

export function collabWordsFor(locale: string): CollabWords {
  return (word, ...params) => textIn(locale, `collab.${word}`, ...params);
}
