import type { createLowlight } from 'lowlight';
import { fetchLanguage, isKnownLanguage } from './languages.ts';

type Highlighter = ReturnType<typeof createLowlight>;

let coming: Promise<Highlighter> | undefined;
let here: Highlighter | null = null;
let version = 0;
const listeners = new Set<() => void>();

/** Colours code at once, in the languages that were fetched; null before the first of them. */
export const currentHighlighter = (): Highlighter | null => here;

export function languagesReady(names: readonly string[]): boolean {
  return here !== null && names.every((name) => here?.registered(name));
}

/** Gives the highlighter once it knows these languages; names that nobody knows are left out. */
export async function loadLanguages(names: readonly string[]): Promise<Highlighter> {
  const highlighter = await (coming ??= fetchCore());
  const missing = names.filter((name) => isKnownLanguage(name) && !highlighter.registered(name));
  if (missing.length === 0) return highlighter;
  const grammars = await Promise.all(missing.map(fetchLanguage));
  missing.forEach((name, index) => {
    const grammar = grammars[index];
    if (grammar && !highlighter.registered(name)) highlighter.register(name, grammar);
  });
  version += 1;
  for (const tell of listeners) tell();
  return highlighter;
}

/** How often languages came; with `onLanguages`, what is drawn already can be coloured anew. */
export const languagesVersion = (): number => version;

export function onLanguages(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

async function fetchCore(): Promise<Highlighter> {
  try {
    const { createLowlight } = await import('lowlight');
    return (here = createLowlight());
  } catch (failure) {
    coming = undefined;
    throw failure;
  }
}
