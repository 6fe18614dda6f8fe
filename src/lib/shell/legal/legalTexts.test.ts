import { expect, test } from 'vitest';
import { LEGAL_DOCUMENTS, LEGAL_SECTIONS } from './legalSections.ts';
import { legalPassage } from './legalTexts.ts';
import { fr } from './texts/fr.ts';

test.each(LEGAL_DOCUMENTS)('every text of the %s has its place on the page', (doc) => {
  const placed = LEGAL_SECTIONS[doc].map(({ id, paras, items, after }) => [
    id,
    ['title', ...numbered('p', paras), ...numbered('i', items), ...numbered('a', after)],
  ]);
  const { kicker, lead, ...sections } = fr[doc];
  const written = Object.entries(sections).map(([id, texts]) => [id, Object.keys(texts)]);
  expect(written).toEqual(placed);
  expect(kicker && lead).toBeTruthy();
});

test('a detail that nobody named leaves out its line', () => {
  const texts = {
    who: { title: 'Who', i1: 'Name | {{operator}}', i2: 'Address | {{address}}', a1: '…' },
  };
  const section = { id: 'who', paras: 0, items: 2, after: 1 };
  expect(legalPassage(texts, section, { operator: 'Ada' })).toEqual({
    id: 'who',
    title: 'Who',
    paras: [],
    items: [{ label: 'Name', text: 'Ada' }],
    after: ['…'],
  });
});

function numbered(letter: string, count: number): string[] {
  return Array.from({ length: count }, (_, index) => `${letter}${index + 1}`);
}
