import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import { tick } from 'svelte';
import { toStore } from 'svelte/store';
import { expect, test, vi } from 'vitest';
import type { AreaTexts } from './texts/dictionary.ts';
import {
  bringTexts,
  dynamicText,
  localeCookies,
  setLocale,
  switchLocale,
  t,
  translate,
} from './translate.svelte.ts';

test('a new language redraws the texts, marks the page and is remembered', async () => {
  await switchLocale('en');
  const shown: string[] = [];
  const stop = toStore(() => t('common.save')).subscribe((text) => shown.push(text));

  await switchLocale('it');
  await expect.poll(() => shown).toEqual(['Save', 'Salva']);
  expect(translate('common.save')).toBe('Salva');
  expect(document.documentElement.lang).toBe('it');
  expect(document.cookie).toContain('dovrane.locale=it');

  // Texts that arrive late for the language in use are drawn too.
  installDictionary('it', { common: { save: 'Registra' } });
  setLocale('it');
  await expect.poll(() => shown.at(-1)).toBe('Registra');
  stop();
});

test('the language in use, chosen again, draws nothing anew', async () => {
  await switchLocale('de');
  const draw = vi.fn(() => t('common.save'));
  const stop = toStore(draw).subscribe(() => {});
  draw.mockClear();

  await switchLocale('de');
  await tick();
  expect(draw).not.toHaveBeenCalled();

  await switchLocale('en');
  await tick();
  expect(draw).toHaveBeenCalled();
  stop();
});

test('what areas say follows the language, also when both are asked for at once', async () => {
  const says = (key: string): AreaTexts => {
    const texts = (text: string) => async () => ({ default: { area: { [key]: text } } });
    return {
      en: texts('Tea?'),
      fr: texts('Thé\u202F?'),
      it: texts('Tè?'),
      de: texts('Tee?'),
      es: texts('¿Té?'),
      pt: texts('Chá?'),
    };
  };
  await switchLocale('en');
  await Promise.all([bringTexts(says('first')), switchLocale('de')]);
  const switching = switchLocale('es');
  await bringTexts(says('second'));
  await switching;
  expect([dynamicText('area.first'), dynamicText('area.second')]).toEqual(['¿Té?', '¿Té?']);
  expect(dynamicText('area.third')).toBe('area.third');
});

test('under the product’s domain, all its pages share the language', () => {
  const cookie = 'dovrane.locale=de;path=/;max-age=31536000;samesite=lax';
  expect(localeCookies('de')).toEqual([cookie]);
  expect(localeCookies('de', 'dovrane.example')).toEqual([
    'dovrane.locale=;path=/;max-age=0',
    `${cookie};domain=dovrane.example;secure`,
  ]);
});
