/** Chinese, Japanese and Korean letters are a word each. */
const WORD_LETTERS = /[\u4e00-\u9fff\u3040-\u30ff\uac00-\ud7af]/gu;
/** "l'été", "l’été" and "peut-être" are one. */
const WORDS = /['’-]*[\p{L}\p{N}][\p{L}\p{N}\p{M}'’-]*/gu;

export function wordCount(text: string): number {
  const letters = text.match(WORD_LETTERS)?.length ?? 0;
  return letters + (text.replace(WORD_LETTERS, ' ').match(WORDS)?.length ?? 0);
}

/** As long as people mostly take. */
export const readingMinutes = (text: string) => Math.ceil(wordCount(text) / 200);
