import { expect, test } from 'vitest';
import { filterByTitle } from '#lib/core/filterByTitle.ts';
import { documentsByRecency } from './documents.ts';

const titled = (...titles: string[]) => titles.map((title) => ({ title }));

test.each([
  ['ecole  Resume', ['École — Résumé 2024']],
  ['  ', ['École — Résumé 2024', 'École seule']],
  ['nothing', []],
])('"%s" finds %j', (query, found) => {
  const rows = titled('École — Résumé 2024', 'École seule');
  expect(filterByTitle(rows, query)).toEqual(titled(...found));
});

test('the documents come by their latest change, and other things not at all', () => {
  const row = (artifactId: string, kind: string, createdAt: number, updatedAt: number | null) => ({
    artifactId,
    kind,
    title: artifactId,
    createdAt,
    updatedAt,
  });
  const rows = [
    row('old', 'document', 1, 5),
    row('new', 'document', 7, null),
    row('x', 'image', 9, 9),
  ];
  expect(documentsByRecency(rows).map(({ id }) => id)).toEqual(['new', 'old']);
});
