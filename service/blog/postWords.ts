import type { Locale } from '@dovrane/ui/languages/locale.ts';

interface PostWords {
  sources: string;
  languages: string;
}

/** What stands around a post, in its language. */
export const POST_WORDS: Readonly<Record<Locale, PostWords>> = {
  fr: { sources: 'Sources', languages: 'Autres langues' },
  en: { sources: 'Sources', languages: 'Other languages' },
  de: { sources: 'Quellen', languages: 'Andere Sprachen' },
  it: { sources: 'Fonti', languages: 'Altre lingue' },
  es: { sources: 'Fuentes', languages: 'Otros idiomas' },
  pt: { sources: 'Fontes', languages: 'Outras línguas' },
};
