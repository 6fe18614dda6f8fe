import { describe, expect, test } from 'vitest';
import { en } from './en.ts';
import { dictionaryFor, PLAYER_DICTIONARIES } from './usePlayerI18n.ts';

const placesIn = (text: string) => (text.match(/\{\w+\}/g) ?? []).toSorted();
const english = new Map(Object.entries(en));

/** Where one question and several, or one section and several, are said alike. */
const ONE_PLURAL = {
  questions: ['ja', 'zh', 'da', 'hi', 'hu', 'id', 'ko', 'ms', 'nb', 'tr', 'vi'],
  sections: ['ja', 'zh', 'hi', 'id', 'ko', 'ms', 'sv', 'vi'],
};
/** The letters of those that are not written in Latin ones. */
const SCRIPTS: Readonly<Record<string, RegExp>> = {
  ar: /\p{Script=Arabic}/u,
  bg: /\p{Script=Cyrillic}/u,
  el: /\p{Script=Greek}/u,
  he: /\p{Script=Hebrew}/u,
  hi: /\p{Script=Devanagari}/u,
  ja: /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u,
  ko: /\p{Script=Hangul}/u,
  zh: /\p{Script=Han}/u,
};
/** Said in English there too, or the same word. */
const SHARED = /^(\{n\}|PDF|min|Start|Finish|Mastered|Review|Quiz|Info|Tip)$/;

test('lessons speak 28 languages', () => {
  expect(Object.keys(PLAYER_DICTIONARIES)).toHaveLength(28);
});

describe.each(Object.entries(PLAYER_DICTIONARIES))('%s', (language, dictionary) => {
  test('says everything, with the same places for values', () => {
    expect(Object.keys(dictionary).toSorted()).toEqual([...english.keys()].toSorted());
    for (const [key, text] of Object.entries(dictionary)) {
      expect(text.trim(), key).not.toBe('');
      const isSaidWithoutNumber = language === 'ar' && key === 'questionRemaining';
      const places = isSaidWithoutNumber ? [] : placesIn(english.get(key) ?? '');
      expect(placesIn(text), key).toEqual(places);
      if (key !== 'toContinue') expect(text, key).toBe(text.trim());
    }
    expect(dictionary.toContinue).toMatch(language === 'pl' ? /^, / : /^ \S/);
  });

  test('counts as its language does, in its own letters', () => {
    const { questionRemaining: one, questionsRemaining: many } = dictionary;
    expect(one === many).toBe(ONE_PLURAL.questions.includes(language));
    const { sectionSingular, sectionPlural } = dictionary;
    expect(sectionSingular === sectionPlural).toBe(ONE_PLURAL.sections.includes(language));
    const script = SCRIPTS[language];
    const foreign = Object.entries(dictionary).filter(
      ([key, text]) => text !== english.get(key) && !script?.test(text) && !SHARED.test(text),
    );
    if (script) expect(foreign).toEqual([]);
  });
});

test.each([
  ['fr-CH', PLAYER_DICTIONARIES['fr']],
  ['PT_br', PLAYER_DICTIONARIES['pt']],
  ['en', en],
  ['nn-NO', PLAYER_DICTIONARIES['nb']],
  ['iw', PLAYER_DICTIONARIES['he']],
  ['in-ID', PLAYER_DICTIONARIES['id']],
  ['tlh', undefined],
  ['', undefined],
  ['constructor', undefined],
])('a lesson in "%s"', (locale, dictionary) => {
  expect(dictionaryFor(locale)).toBe(dictionary);
});
