import { linesOfMarkup } from '@dovrane/ui/code/lines.ts';
import { loadLanguages } from './highlighter.ts';
import { tokenMarkup } from './tokenMarkup.ts';

/** Colours long texts apart from the page, which goes on meanwhile. */
export interface CodeQuestion {
  id: number;
  text: string;
  language: string;
}

export interface CodeAnswer {
  id: number;
  /** Null when the text could not be coloured. */
  lines: string[] | null;
}

addEventListener('message', ({ data }: MessageEvent<CodeQuestion>) => void answer(data));

async function answer({ id, text, language }: CodeQuestion): Promise<void> {
  let lines: string[] | null = null;
  try {
    const highlighter = await loadLanguages([language]);
    lines = linesOfMarkup(tokenMarkup(highlighter.highlight(language, text)));
  } catch (failure) {
    console.warn('[code]', failure);
  }
  postMessage({ id, lines } satisfies CodeAnswer, { transfer: [] });
}
