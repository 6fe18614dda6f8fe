import type { Glossary } from '@dovrane/engines/lessons/flow/lesson.ts';
import { getContext, setContext } from 'svelte';
import { glossaryMatcher, wrapGlossaryTerms, type GlossaryMatcher } from './glossaryTerms.ts';

const KEY = 'dovrane.lesson.glossary';

/** One matcher serves all texts of a lesson: making it takes longer than using it. */
export function provideGlossary(glossary: () => Glossary): void {
  let made: { of: Glossary; matcher: GlossaryMatcher } | undefined;
  setContext(KEY, (markup: string) => {
    const of = glossary();
    if (made?.of !== of) made = { of, matcher: glossaryMatcher(of) };
    return wrapGlossaryTerms(markup, made.matcher);
  });
}

/** Marks the terms in markup; outside a played lesson there are none. */
export const getTermMarks = (): ((markup: string) => string) =>
  getContext<((markup: string) => string) | undefined>(KEY) ?? ((markup) => markup);
