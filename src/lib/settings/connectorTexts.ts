import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type french from './texts/connectors/fr.ts';

export type ConnectorTexts = typeof french;

/** What is said of tools that the person has connected. */
export const connectorTexts: AreaTexts = {
  fr: () => import('./texts/connectors/fr.ts'),
  en: () => import('./texts/connectors/en.ts'),
  de: () => import('./texts/connectors/de.ts'),
  it: () => import('./texts/connectors/it.ts'),
  es: () => import('./texts/connectors/es.ts'),
  pt: () => import('./texts/connectors/pt.ts'),
};
