import type { TemplateWords } from '@dovrane/engines/lessons/templates/templates.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';

const WORDS: Readonly<Record<Locale, () => Promise<{ default: TemplateWords }>>> = {
  fr: () => import('@dovrane/engines/lessons/templates/words/fr.ts'),
  en: () => import('@dovrane/engines/lessons/templates/words/en.ts'),
  de: () => import('@dovrane/engines/lessons/templates/words/de.ts'),
  it: () => import('@dovrane/engines/lessons/templates/words/it.ts'),
  es: () => import('@dovrane/engines/lessons/templates/words/es.ts'),
  pt: () => import('@dovrane/engines/lessons/templates/words/pt.ts'),
};

/** What the templates say in the language of the page. */
export const templateWords = async (locale: Locale): Promise<TemplateWords> =>
  (await WORDS[locale]()).default;
