import { expect, test } from 'vitest';
import { shortId, summaryOf, valueText, valueType, type LogEntry } from './entries.ts';

test.each([
  [undefined, '—', 'string'],
  [null, 'null', 'null'],
  [[1, 2], '[1, 2]', 'array'],
  [0, '0', 'number'],
  [false, 'false', 'boolean'],
  ['a,b', 'a,b', 'string'],
])('%j is shown as %s', (value, text, type) => {
  expect([valueText(value), valueType(value)]).toEqual([text, type]);
});

test('what happened is told in a line', () => {
  const entry = { id: 1, at: 5, enterCount: 2 };
  const entries: LogEntry[] = [
    { ...entry, kind: 'slide_enter', slide: 1, firstEnter: false },
    { ...entry, kind: 'chapter_complete', chapterId: '123456789012' },
    { ...entry, kind: 'trigger_fired', source: 'slide', trigger: 'mount', ownerId: '' },
    { ...entry, kind: 'action_fired', type: 'goToSlide', summary: '2' },
  ];
  expect(entries.map((one) => summaryOf(one, (slide) => `S${slide}`))).toEqual([
    'slide S1 (×2)',
    'chapter 123456789012 (first)',
    'slide:mount',
    'goToSlide — 2',
  ]);
  expect(shortId('1234567890123')).toBe('12345678…');
});
