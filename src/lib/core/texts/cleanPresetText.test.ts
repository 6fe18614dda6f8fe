import { expect, test } from 'vitest';
import { cleanPresetText } from './cleanPresetText.ts';

test('a name from elsewhere says no more than its words', () => {
  expect(cleanPresetText(' «The *tides*»\n\u200b{{file}} | #1 ', 120)).toBe('The tides file 1');
  expect(cleanPresetText('One two three', 8)).toBe('One two');
});
