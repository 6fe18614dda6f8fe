import type { Glossary } from '@dovrane/engines/lessons/flow/lesson.ts';
import { expect, test } from 'vitest';
import { glossaryMatcher, wrapGlossaryTerms } from './glossaryTerms.ts';

const glossaryOf = (terms: Readonly<Record<string, readonly string[]>>): Glossary =>
  Object.fromEntries(
    Object.entries(terms).map(([term, synonyms]) => [
      term,
      { definition: '', url: '', synonyms: [...synonyms] },
    ]),
  );

/** The markup with each term as [key|as it stands there]. */
const marked = (markup: string, terms: Readonly<Record<string, readonly string[]>>) =>
  wrapGlossaryTerms(markup, glossaryMatcher(glossaryOf(terms))).replace(
    /<span class="dv-term"[^>]*data-dv-glossary="([^"]*)">(.*?)<\/span>/g,
    '[$1|$2]',
  );

test.each([
  ['an API key here', { API: [], 'API key': [] }, 'an [API key|API key] here'],
  ['the api', { API: [], Other: ['api'] }, 'the [API|api]'],
  ['Terminal (term). Term_2', { Term: [] }, 'Terminal ([Term|term]). Term_2'],
  ['la santé, les santés', { santé: [] }, 'la [santé|santé], les santés'],
  ['Η υγεία μας', { υγεία: [] }, 'Η [υγεία|υγεία] μας'],
  ['यह पानी है, पानीपत', { पानी: [] }, 'यह [पानी|पानी] है, पानीपत'],
  ['川は細胞である', { 細胞: [] }, '川は[細胞|細胞]である'],
  ['세포는 작다, 암세포', { 세포: [] }, '[세포|세포]는 작다, 암세포'],
  ['R&amp;D and D &amp; amp', { 'R&D': [], amp: [] }, '[R&amp;D|R&amp;D] and D &amp; [amp|amp]'],
  ['C++ (C)', { 'C++': [], C: [] }, '[C++|C++] ([C|C])'],
  ['<b title="term">term</b>', { term: [] }, '<b title="term">[term|term]</b>'],
  [
    '<a href="#">a <b>term</b></a> term <code>term</code>',
    { term: [] },
    '<a href="#">a <b>term</b></a> [term|term] <code>term</code>',
  ],
  ['term < term', { term: [] }, '[term|term] < term'],
  ['nothing', {}, 'nothing'],
])('%s', (markup, terms, expected) => {
  expect(marked(markup, terms)).toBe(expected);
});

test('a key with quotes stays within its attribute', () => {
  expect(wrapGlossaryTerms('"x" y', glossaryMatcher(glossaryOf({ '"x" y': [] })))).toContain(
    'data-dv-glossary="&quot;x&quot; y"',
  );
});
