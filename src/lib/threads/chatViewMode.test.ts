import { expect, it } from 'vitest';
import { chatViewHref, chatViewMode } from './chatViewMode.ts';

it('takes the first mode that is one, else the simple one', () => {
  expect(chatViewMode('detailed', 'simple')).toBe('detailed');
  expect(chatViewMode(undefined, 'detailed')).toBe('detailed');
  expect(chatViewMode('Detailed')).toBe('simple');
});

it('changes the mode of an address and nothing else', () => {
  const page = { pathname: '/thread/t1', search: '?run=r1&view=simple' };
  expect(chatViewHref(page, 'detailed')).toBe('/thread/t1?run=r1&view=detailed');
});
