import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/secrets/fr.ts';

export type SecretTexts = typeof french;

/** What is said of secrets, in the settings and wherever an agent asks for one. */
export const secretTexts: AreaTexts = {
  fr: () => import('./texts/secrets/fr.ts'),
  en: () => import('./texts/secrets/en.ts'),
  de: () => import('./texts/secrets/de.ts'),
  it: () => import('./texts/secrets/it.ts'),
  es: () => import('./texts/secrets/es.ts'),
  pt: () => import('./texts/secrets/pt.ts'),
};
