import { render } from 'svelte/server';
import { expect, it } from 'vitest';
import {
  provideTextEditorI18n,
  textEditorDictionaryFor,
  textEditorTranslator,
  useTextEditorI18n,
  type TextEditorTranslator,
} from './textEditorI18n.ts';

it('speaks the language of a locale, or French', () => {
  const cases = {
    'EN-GB': 'Outline',
    de_CH: 'Gliederung',
    'ja-JP': 'Plan',
    '': 'Plan',
    pt: 'Estrutura',
  };
  for (const [locale, title] of Object.entries(cases)) {
    expect(textEditorDictionaryFor(locale).teOutlineTitle, locale).toBe(title);
  }
  expect(textEditorTranslator('en')('teGoToHeading', { 0: '{0} $&' })).toBe('Go to: {0} $&');
  expect(textEditorTranslator()('teGoToHeading')).toBe('Aller à\u00a0: {0}');
});

it('changes its language within a page that is open', () => {
  const said: string[] = [];
  const say = (t: TextEditorTranslator) => said.push(t('teClose'));
  let locale = 'en';
  const page = render(() => {
    say(useTextEditorI18n());
    provideTextEditorI18n(() => locale);
    const t = useTextEditorI18n();
    say(t);
    locale = 'de';
    say(t);
    return {};
  });
  // Nothing is drawn before somebody reads it.
  expect(page.body).not.toBe('');
  expect(said).toEqual(['Fermer', 'Close', 'Schliessen']);
});
