import * as v from 'valibot';

/** Words that a person has taught this device. */
const KEPT = 'dovrane.words';
const wordsSchema = v.pipe(v.string(), v.parseJson(), v.array(v.string()));

export function readOwnWords(): Set<string> {
  try {
    const kept = v.safeParse(wordsSchema, localStorage.getItem(KEPT));
    return new Set(kept.success ? kept.output : []);
  } catch {
    // Browsers refuse it to some pages.
    return new Set();
  }
}

export function keepOwnWord(word: string): void {
  try {
    // Another page may have kept some meanwhile.
    localStorage.setItem(KEPT, JSON.stringify([...readOwnWords().add(word)]));
  } catch {
    // It then holds for this page.
  }
}
