import { expect, it } from 'vitest';
import { SLIDE_LOCALES, translatorIn } from './slideTranslator.svelte.ts';

it('speaks ten languages, and puts in what it was given', async () => {
  const texts = await Promise.all(
    SLIDE_LOCALES.map(async (locale) => {
      const t = await translatorIn(locale);
      expect(t('showFrom')).toContain('{host}');
      return t('showFrom', { host: '$& {host}' });
    }),
  );
  expect(new Set(texts).size).toBe(10);
  expect(texts.every((text) => text.includes('$& {host}'))).toBe(true);
});
