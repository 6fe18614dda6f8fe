import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { openDictionary, type Dictionary } from './openDictionary.ts';

/** Reads dictionaries and looks words up in them, apart from the page. */
export interface SpellingQuestion {
  id: number;
  language: Locale;
  /** Where its dictionary lies. */
  files: { rules: string; words: string };
  /** `wrong`: which of the words are none. `meant`: what may have been meant by the first one. */
  asks: 'wrong' | 'meant';
  words: readonly string[];
}

export interface SpellingAnswer {
  id: number;
  /** Null when the dictionary could not be had. */
  words: string[] | null;
}

const dictionaries = new Map<Locale, Promise<Dictionary>>();

addEventListener('message', ({ data }: MessageEvent<SpellingQuestion>) => void answer(data));

async function answer({ id, language, files, asks, words }: SpellingQuestion): Promise<void> {
  let found: string[] | null = null;
  try {
    const opened = dictionaries.get(language) ?? fetchDictionary(language, files);
    dictionaries.set(language, opened);
    const dictionary = await opened;
    found =
      asks === 'wrong'
        ? words.filter((word) => !dictionary.isWord(word))
        : words.slice(0, 1).flatMap((word) => dictionary.suggest(word));
  } catch (failure) {
    console.warn('[spelling]', failure);
    // The next question tries again.
    dictionaries.delete(language);
  }
  postMessage({ id, words: found } satisfies SpellingAnswer, { transfer: [] });
}

async function fetchDictionary(language: Locale, files: SpellingQuestion['files']) {
  const [rules, words] = await Promise.all([files.rules, files.words].map(fetchFile));
  if (!rules || !words) throw new Error('A file of the dictionary is missing.');
  return openDictionary(language, rules, words);
}

async function fetchFile(address: string): Promise<Uint8Array> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`${address} answers ${answer.status}`);
  return new Uint8Array(await answer.arrayBuffer());
}
