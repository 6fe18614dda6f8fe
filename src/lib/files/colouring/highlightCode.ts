import { linesOfText } from '@dovrane/ui/code/lines.ts';
import type { CodeAnswer, CodeQuestion } from './codeWorker.ts';
import { isKnownLanguage } from './languages.ts';

/** In characters; longer texts take too long to colour. */
const HIGHLIGHT_LIMIT = 100 * 1024;

export function isColoured(text: string, language: string | null): language is string {
  return language !== null && isKnownLanguage(language) && text.length <= HIGHLIGHT_LIMIT;
}

/** The lines of a text as `CodeView` takes them, in colours where its language is known. */
export async function highlightCode(text: string, language: string | null): Promise<string[]> {
  const lines = isColoured(text, language) ? await ask({ text, language }) : null;
  return lines ?? linesOfText(text);
}

let worker: Worker | undefined;
let asked = 0;
const waiting = new Map<number, (lines: string[] | null) => void>();

function ask(question: Omit<CodeQuestion, 'id'>): Promise<string[] | null> {
  const id = (asked += 1);
  return new Promise((resolve) => {
    waiting.set(id, resolve);
    worker ??= startWorker();
    worker.postMessage({ ...question, id } satisfies CodeQuestion, []);
  });
}

function startWorker(): Worker {
  const started = new Worker(new URL('./codeWorker.ts', import.meta.url), { type: 'module' });
  started.addEventListener('message', ({ data: { id, lines } }: MessageEvent<CodeAnswer>) => {
    waiting.get(id)?.(lines);
    waiting.delete(id);
  });
  // It could not be fetched: the texts stay as they are, and the next one tries again.
  started.addEventListener('error', () => {
    worker = undefined;
    for (const resolve of waiting.values()) resolve(null);
    waiting.clear();
  });
  return started;
}
