import { shortened } from '../sentences/shortened.ts';

const LONGEST = 60;
const QUOTED = `(?:"([^"]*)"|'([^']*)')`;

/** Where a selector holds a text that a person can see on the page, the best first. */
const TESTS = [
  new RegExp(
    `\\[\\s*(?:aria-label|title|alt|placeholder)\\s*[*^$|~]?=\\s*${QUOTED}\\s*[is]?\\s*\\]`,
    'gi',
  ),
  new RegExp(`:(?:has-text|text-is|text)\\(\\s*${QUOTED}`, 'gi'),
  new RegExp(`^\\s*text\\s*=\\s*${QUOTED}\\s*$`, 'gi'),
  /^\s*text\s*=\s*(.+)$/gi,
];

/** What a person would call the element of a selector; null when it only speaks of code. */
export function selectorLabel(selector: string): string | null {
  for (const test of TESTS) {
    for (const [, first = '', second = ''] of selector.matchAll(test)) {
      const text = (first || second).trim();
      if (text !== '') return shortened(text, LONGEST);
    }
  }
  return null;
}
