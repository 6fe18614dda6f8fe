import { writeNumber } from '../dates/numbers.ts';
import { languageOf } from './locale.ts';

/** The values that fill the placeholders of a text. */
export type TextParams = Record<string, number | string>;

type PluralRule = 'one' | 'zeroOrOne';

/** Which counts are singular; a language that is not listed follows "one". */
export const PLURAL_RULES: Readonly<Record<string, PluralRule>> = {
  en: 'one',
  de: 'one',
  es: 'one',
  it: 'one',
  fr: 'zeroOrOne',
  pt: 'zeroOrOne',
};

const PLURAL_GROUP = /\{\{(\w+):([^|}]*)\|([^}]*)\}\}/g;
const PLACEHOLDER = /(?:(?<![\p{L}\d_])(il|dal) )?\{\{(\w+)\}\}/gu;
const COUNT_TEXT = /^[ \t]*-?\d+(?:\.\d+)?[ \t]*$/;
const ELIDING_NUMBER = /^(?:8|11)(?![\p{L}\d_])/u;

/**
 * Fills a text: `{{name}}` becomes the parameter, `{{n:file|files}}` the form that the count `n`
 * asks for. `n` is always a count, and written as the language writes large ones. Without parameters the text stays as it is, so that a caller can fill it itself.
 */
export function fillTemplate(text: string, locale: string, params?: TextParams): string {
  if (params === undefined) return text;
  const language = languageOf(locale);
  return text
    .replace(PLURAL_GROUP, (_, name: string, singular: string, plural: string) =>
      isSingular(countOf(valueOf(params, name)), language) ? singular : plural,
    )
    .replace(PLACEHOLDER, (whole: string, article: string | undefined, name: string) => {
      const value = valueOf(params, name);
      if (value === undefined) return whole;
      const isLarge = name === 'n' && typeof value === 'number' && value >= 1000;
      const written = isLarge ? writeNumber(value, locale) : String(value);
      return article === undefined ? written : withArticle(article, written, language);
    });
}

function valueOf(params: TextParams, name: string): number | string | undefined {
  return Object.hasOwn(params, name) ? params[name] : undefined;
}

function countOf(value: number | string | undefined): number {
  if (typeof value === 'number') return value;
  return value !== undefined && COUNT_TEXT.test(value) ? Number(value) : NaN;
}

function isSingular(count: number, language: string): boolean {
  const size = Math.abs(count);
  return PLURAL_RULES[language] === 'zeroOrOne' ? size < 2 : size === 1;
}

/** Italian says "l'8 marzo" and "dall'11", but "il 18 marzo". */
function withArticle(article: string, value: string, language: string): string {
  if (language !== 'it' || !ELIDING_NUMBER.test(value)) return `${article} ${value}`;
  return `${article === 'il' ? 'l' : 'dall'}'${value}`;
}
