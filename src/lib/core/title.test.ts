import { expect, test } from 'vitest';
import { bareTitle, pageTitleWithUnread } from './title.ts';

test.each([
  ['Library', 3, '(3) Library · Dovrane'],
  ['(3) Library · Dovrane', 0, 'Library · Dovrane'],
  ['(99+) Library — Dovrane', 99, '(99) Library · Dovrane'],
  ['Dovrane', 1, '(1) Dovrane'],
  [undefined, 250, '(99+) Dovrane'],
  ['Plan (2025) · Notes', -1, 'Plan (2025) · Notes · Dovrane'],
])('the page "%s" with %d unread is titled "%s"', (page, unread, title) => {
  expect(pageTitleWithUnread(page, unread)).toBe(title);
});

test('a page is called what remains without the count and the product', () => {
  expect(bareTitle('(5) Revision — Dovrane')).toBe('Revision');
  expect(bareTitle(' · Dovrane')).toBe('Dovrane');
});
