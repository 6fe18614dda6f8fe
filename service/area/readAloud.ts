import type { Locale } from '@dovrane/ui/languages/locale.ts';

export interface ReadAloud {
  /** All texts in a row, as a WAV file. */
  sound: Buffer<ArrayBuffer>;
  /** How long each of them is. */
  seconds: readonly number[];
}

/** Says texts in Markdown, by default in this language; undefined where there is no voice, or `left` says that nobody waits. */
export type ReadsAloud = (
  texts: readonly string[],
  likely: Locale,
  left?: AbortSignal,
) => Promise<ReadAloud | undefined>;
