import { blockTexts } from '@dovrane/players/words/blocks/editorI18n.ts';
import { playerTexts } from '@dovrane/players/words/playerTexts.ts';
import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import type { Dictionary } from '@dovrane/ui/languages/translation.ts';
import { describe, expect, test } from 'vitest';
import { loadDictionary } from '#lib/core/texts/lookup.ts';
import { agentTexts } from '#lib/threads/agentTexts.ts';
import { auditTexts } from '#lib/audit/auditTexts.ts';
import { deckTexts } from '#lib/revision/deckTexts.ts';
import { retentionTexts } from '#lib/revision/retentionTexts.ts';
import { detailsTexts } from '#lib/threads/detailsTexts.ts';
import { uploadTexts } from '#lib/threads/uploadTexts.ts';
import { areas } from '../areas.ts';
import { shellTexts } from './texts.ts';

describe.each(SUPPORTED_LOCALES)('everything that is said in %s', (locale) => {
  test('is set with the signs of good print', async () => {
    const texts = (await everythingIn(locale)).map(([, text]) => text);
    expect(texts.length).toBeGreaterThan(1000);
    // Apostrophes, ellipses, French spaces that hold, and no ß, which Switzerland does not write.
    const wrong = /\p{L}'\p{L}|\.\.\.| [?!;:»]|« |ß/u;
    expect(texts.filter((text) => wrong.test(text))).toEqual([]);
    // Nothing would fill a placeholder within another.
    expect(texts.filter((text) => /\{\{[^}]*\{\{/.test(text))).toEqual([]);
  });

  test('stands at one place only', async () => {
    const keys = (await everythingIn(locale)).map(([key]) => key);
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });
});

async function everythingIn(locale: Locale): Promise<[key: string, text: string][]> {
  const sets = [
    shellTexts,
    uploadTexts,
    agentTexts,
    detailsTexts,
    auditTexts,
    deckTexts,
    retentionTexts,
    playerTexts,
    blockTexts,
    ...areas.flatMap(({ texts = [] }) => texts),
  ];
  const dictionaries = await Promise.all([
    loadDictionary(locale),
    ...sets.map(async (texts) => (await texts[locale]()).default),
  ]);
  return dictionaries.flatMap((dictionary = {}) => textsOf(dictionary));
}

function textsOf(dictionary: Dictionary, group = ''): [key: string, text: string][] {
  return Object.entries(dictionary).flatMap(([name, entry]) =>
    typeof entry === 'string' ? [[group + name, entry]] : textsOf(entry, `${group}${name}.`),
  );
}
