import { getContext, setContext } from 'svelte';
import french from './words/fr.ts';

export type SlideTexts = Record<keyof typeof french, string>;
export type SlideTranslator = (
  key: keyof SlideTexts,
  params?: Readonly<Record<string, unknown>>,
) => string;

/** Slides are also shown where the interface has no texts, in more languages than it speaks. */
const OTHERS = {
  en: () => import('./words/en.ts'),
  de: () => import('./words/de.ts'),
  es: () => import('./words/es.ts'),
  it: () => import('./words/it.ts'),
  pt: () => import('./words/pt.ts'),
  ja: () => import('./words/ja.ts'),
  'zh-Hans': () => import('./words/zh-Hans.ts'),
  'zh-Hant': () => import('./words/zh-Hant.ts'),
  ko: () => import('./words/ko.ts'),
} satisfies Record<string, () => Promise<{ default: SlideTexts }>>;

export type SlideLocale = 'fr' | keyof typeof OTHERS;
export const SLIDE_LOCALES: readonly SlideLocale[] = [
  'fr',
  'en',
  'de',
  'es',
  'it',
  'pt',
  'ja',
  'zh-Hans',
  'zh-Hant',
  'ko',
];

export async function translatorIn(locale: SlideLocale): Promise<SlideTranslator> {
  return translatorOf(locale === 'fr' ? french : (await OTHERS[locale]()).default);
}

const translatorOf =
  (texts: SlideTexts): SlideTranslator =>
  (key, params = {}) =>
    texts[key].replaceAll(/\{(\w+)\}/g, (written: string, name: string) =>
      Object.hasOwn(params, name) ? String(params[name]) : written,
    );

const PLACE = 'dv.slide.i18n';
const inFrench = translatorOf(french);

/** Speaks the language that the page has handed in, else French. */
export const slideTranslator = (): SlideTranslator => getContext(PLACE) ?? inFrench;

/** Objects within this component speak that language, and say nothing until its texts are there. */
export function speakOnSlides(locale: () => SlideLocale): void {
  let speaks = $state.raw<SlideTranslator>(() => '');
  $effect(() => {
    let isLeft = false;
    const speak = (translator: SlideTranslator) => {
      if (!isLeft) speaks = translator;
    };
    translatorIn(locale()).then(speak, () => speak(inFrench));
    return () => {
      isLeft = true;
    };
  });
  setContext<SlideTranslator>(PLACE, (key, params) => speaks(key, params));
}
