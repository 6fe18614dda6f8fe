import { expect, test } from 'vitest';
import { loadDictionary, textIn } from './lookup.ts';

test('keys and parameters that do not fit the French texts do not compile', () => {
  // @ts-expect-error there is no such text
  textIn('fr', 'errorPage.nothing');
  // @ts-expect-error the text asks for its seconds
  textIn('fr', 'errorPage.rateLimitedBodyWithWait');
});

test('a language that the interface lacks has no texts', async () => {
  expect(await loadDictionary('nl')).toBeUndefined();
});
