import type { Locale } from '@dovrane/ui/languages/locale.ts';
import dictionaries from 'virtual:dictionaries';
import { languageOf } from '#lib/core/texts/languageOf.ts';
import { keepOwnWord, readOwnWords } from './ownWords.ts';
import type { SpellingAnswer, SpellingQuestion } from './spellingWorker.ts';
import { wordsOf, type PlacedWord } from './wordsOf.ts';

/** How long somebody has to stop writing before new words are looked up, in milliseconds. */
const REST = 250;

/**
 * Finds the misspelled words of texts that somebody writes, each in the language of its text. A dictionary is fetched with
 * the first text in its language; until then, and where it can't be had, every word is right.
 */
export class Spelling {
  /** The person's own, for texts whose language is in doubt. */
  readonly #usual: () => Locale;
  /** More is known than before: texts may be looked through again. */
  readonly #onlearn: () => void;
  readonly #looked = new Map<Locale, Map<string, boolean>>();
  /** What the person calls right. */
  readonly #own = readOwnWords();
  readonly #waiting = new Map<number, (words: string[] | null) => void>();
  #worker: Worker | undefined;
  #asked = 0;
  #rest: ReturnType<typeof setTimeout> | undefined;

  constructor(usual: () => Locale, onlearn: () => void) {
    this.#usual = usual;
    this.#onlearn = onlearn;
  }

  /** As far as is known by now; the rest is looked up. */
  misspelled(text: string): PlacedWord[] {
    const language = this.#languageOf(text);
    const looked = this.#looked.get(language) ?? new Map<string, boolean>();
    this.#looked.set(language, looked);
    const words = [...wordsOf(text)].filter(({ word }) => !this.#own.has(word));
    const unknown = new Set(words.map(({ word }) => word).filter((word) => !looked.has(word)));
    clearTimeout(this.#rest);
    if (unknown.size > 0) {
      this.#rest = setTimeout(() => void this.#look(language, [...unknown]), REST);
    }
    return words.filter(({ word }) => looked.get(word) === false);
  }

  /** What may have been meant by a word of a text. */
  async suggest(word: string, text: string): Promise<string[]> {
    return (await this.#ask(this.#languageOf(text), 'meant', [word])) ?? [];
  }

  /** It is right for as long as this is open. */
  ignore(word: string): void {
    this.#own.add(word);
    this.#onlearn();
  }

  /** It is right from now on, on this device. */
  learn(word: string): void {
    keepOwnWord(word);
    this.ignore(word);
  }

  close(): void {
    clearTimeout(this.#rest);
    this.#worker?.terminate();
    this.#lose();
  }

  #languageOf(text: string): Locale {
    return languageOf(text) ?? this.#usual();
  }

  async #look(language: Locale, words: readonly string[]): Promise<void> {
    const wrong = await this.#ask(language, 'wrong', words);
    if (!wrong) return;
    const looked = this.#looked.get(language);
    for (const word of words) looked?.set(word, !wrong.includes(word));
    this.#onlearn();
  }

  #ask(language: Locale, asks: SpellingQuestion['asks'], words: readonly string[]) {
    const id = (this.#asked += 1);
    const files = dictionaries[language];
    return new Promise<string[] | null>((resolve) => {
      this.#waiting.set(id, resolve);
      this.#worker ??= this.#start();
      this.#worker.postMessage({ id, language, files, asks, words } satisfies SpellingQuestion, []);
    });
  }

  #start(): Worker {
    const started = new Worker(new URL('./spellingWorker.ts', import.meta.url), { type: 'module' });
    started.addEventListener('message', ({ data: { id, words } }: MessageEvent<SpellingAnswer>) => {
      this.#waiting.get(id)?.(words);
      this.#waiting.delete(id);
    });
    // It could not be fetched: the next question tries again.
    started.addEventListener('error', () => this.#lose());
    return started;
  }

  #lose(): void {
    this.#worker = undefined;
    for (const resolve of this.#waiting.values()) resolve(null);
    this.#waiting.clear();
  }
}
