import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { loadModule } from 'hunspell-asm/dist/cjs/index.js';

export interface Dictionary {
  isWord(word: string): boolean;
  /** Words that may have been meant, the likeliest first. */
  suggest(word: string): string[];
}

/** Slow devices take long to translate the program. */
const PATIENCE = 60_000;
const MOST = 5;

let program: ReturnType<typeof loadModule> | undefined;

/** From the two files of a dictionary: the rules by which words change, and the words. */
export async function openDictionary(
  language: Locale,
  rules: Uint8Array,
  words: Uint8Array,
): Promise<Dictionary> {
  program ??= loadModule({ timeout: PATIENCE });
  const { mountBuffer, unmount, create } = await program;
  // Bundled, it finds no names by itself.
  const paths = [mountBuffer(rules, 'rules'), mountBuffer(words, 'words')] as const;
  const speller = create(...paths);
  // It has read them.
  for (const path of paths) unmount(path);
  const isKnown = (word: string) => speller.spell(word);
  return {
    isWord(word) {
      const plain = plainWord(word);
      if (language !== 'de') return isKnown(plain);
      // “Geht’s” is “geht” and “es”.
      return withEszett(plain.replace(/'s$/, '')).some(isKnown);
    },
    suggest(word) {
      const found = speller.suggest(plainWord(word)).filter((one) => !/^-|-$/.test(one));
      const written = found.flatMap((one) =>
        language === 'de' && one.includes('ß') ? [one.replaceAll('ß', 'ss'), one] : [one],
      );
      const curved = written.map((one) => (word.includes("'") ? one : one.replaceAll("'", '’')));
      return [...new Set(curved)].filter((one) => one !== word).slice(0, MOST);
    },
  };
}

/** As dictionaries write it: with straight apostrophes and plain hyphens, and without places for a break. */
const plainWord = (word: string) =>
  word.replaceAll('’', "'").replaceAll('\u2011', '-').replaceAll('\u00ad', '');

/** Switzerland writes “ss” wherever the dictionary has “ß”. */
function withEszett(word: string): string[] {
  const at = word.lastIndexOf('ss');
  if (at === -1) return [word];
  const [before, behind] = [word.slice(0, at), word.slice(at + 2)];
  return withEszett(before).flatMap((start) => [`${start}ss${behind}`, `${start}ß${behind}`]);
}
