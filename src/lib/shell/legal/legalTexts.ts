import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { fillTemplate } from '@dovrane/ui/languages/template.ts';
import type { Dictionary } from '@dovrane/ui/languages/translation.ts';
import { MAKER_NAME, OPERATOR } from '#lib/core/buildSettings.ts';
import { legalPageHref1 } from '#lib/core/routes/legal.ts';
import type { LegalDocumentId, LegalSection } from './legalSections.ts';

/** The documents of one language. They are long, so only their own pages load them. */
export type LegalTexts = Record<LegalDocumentId, Dictionary>;

const LOADERS: Record<Locale, () => Promise<LegalTexts>> = {
  en: async () => (await import('./texts/en.ts')).en,
  fr: async () => (await import('./texts/fr.ts')).fr,
  it: async () => (await import('./texts/it.ts')).it,
  de: async () => (await import('./texts/de.ts')).de,
  es: async () => (await import('./texts/es.ts')).es,
  pt: async () => (await import('./texts/pt.ts')).pt,
};

export const loadLegalTexts = (locale: Locale) => LOADERS[locale]();

/** A section as it is drawn; each text is markup. */
export interface LegalPassage {
  id: string;
  title: string;
  paras: string[];
  items: { label?: string; text: string }[];
  after: string[];
}

/** Fills the texts of a section; one about a detail that `details` lacks is left out. */
export function legalPassage(
  texts: Dictionary,
  { id, paras, items, after }: LegalSection,
  details: Record<string, string>,
): LegalPassage {
  const of = (letter: string, count: number) =>
    Array.from({ length: count }, (_, index) => textAt(texts, id, `${letter}${index + 1}`))
      .map((text) => fillTemplate(text, '', details))
      .filter((text) => !text.includes('{{'));
  return {
    id,
    title: textAt(texts, id, 'title'),
    paras: of('p', paras),
    items: of('i', items).map(readItem),
    after: of('a', after),
  };
}

/** "Label | text", or a text alone. */
function readItem(item: string): { label?: string; text: string } {
  const [label = '', ...text] = item.split(' | ');
  return text.length > 0 ? { label, text: text.join(' | ') } : { text: item };
}

/** What the build knows of those who run and make the service, written as markup. */
export function legalDetails(unnamedOperator: string): Record<string, string> {
  const named = {
    ...OPERATOR,
    operator: OPERATOR.name || unnamedOperator,
    maker: MAKER_NAME,
    notice: legalPageHref1(),
    licences: '/licences.txt',
  };
  return Object.fromEntries(
    Object.entries(named).flatMap(([name, value]) => (value ? [[name, asMarkup(value)]] : [])),
  );
}

export function textAt(texts: Dictionary, ...path: string[]): string {
  const found = path.reduce<string | Dictionary | undefined>(
    (place, name) => (typeof place === 'object' ? place[name] : undefined),
    texts,
  );
  if (typeof found !== 'string') throw new Error(`No legal text at ${path.join('.')}`);
  return found;
}

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

function asMarkup(text: string): string {
  return text.replace(/[&<>"]/g, (sign) => ENTITIES[sign] ?? sign);
}
