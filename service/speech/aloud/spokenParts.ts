import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { lexer, type Token, type Tokens } from 'marked';
import { languageOf } from '#lib/core/texts/languageOf.ts';

/** Words as they are said, in one language. */
export interface Spoken {
  language: Locale;
  text: string;
}

const CODE: Readonly<Record<Locale, string>> = {
  en: 'Code.',
  fr: 'Code.',
  de: 'Code.',
  it: 'Codice.',
  es: 'Código.',
  pt: 'Código.',
};

/**
 * What is said of a text in Markdown: its words without the signs. A paragraph that is clearly in
 * another language than the whole gets the voice of that one; `likely` decides in doubt.
 */
export function spokenParts(markdown: string, likely: Locale): Spoken[] {
  const sentences = lexer(markdown).flatMap(sentencesOf);
  const usual = languageOf(sentences.join('\n')) ?? likely;
  const parts: Spoken[] = [];
  for (const sentence of sentences) {
    const language = (sentence !== CODE_LEFT_OUT && languageOf(sentence)) || usual;
    const text = sentence === CODE_LEFT_OUT ? CODE[language] : sentence;
    const last = parts.at(-1);
    if (last?.language === language) last.text += `\n\n${text}`;
    else parts.push({ language, text });
  }
  return parts;
}

/** Stands for a block of code, which is named in the language of the whole. */
const CODE_LEFT_OUT = '\0';

// Extensions may bring tokens of any shape, so the library leaves it to its users to tell them apart.
const isList = (token: Token): token is Tokens.List => token.type === 'list';
const isTable = (token: Token): token is Tokens.Table => token.type === 'table';

/** Headings, items and rows end as sentences do: the voice pauses there. */
function sentencesOf(token: Token): string[] {
  if (isList(token)) return token.items.flatMap(({ tokens }) => tokens.flatMap(sentencesOf));
  if (isTable(token)) {
    return [token.header, ...token.rows].flatMap((row) =>
      asSentence(row.map(({ tokens }) => tokens.map(wordsOf).join('')).join(', ')),
    );
  }
  switch (token.type) {
    case 'code':
      return [CODE_LEFT_OUT];
    case 'blockquote':
      return 'tokens' in token ? (token.tokens ?? []).flatMap(sentencesOf) : [];
    case 'space':
    case 'hr':
    case 'def':
    case 'checkbox':
      return [];
    default:
      return asSentence(wordsOf(token));
  }
}

function wordsOf(token: Token): string {
  if (token.type === 'br') return '\n';
  if (token.type === 'html') return token.raw.replace(/<[^<>]*>/g, ' ');
  if (token.type === 'link' && token['autolink']) return siteOf(String(token['href']));
  if ('tokens' in token && token.tokens) return token.tokens.map(wordsOf).join('');
  return unescape('text' in token ? String(token.text) : '');
}

/** Nobody wants to hear the rest of an address. */
function siteOf(href: string): string {
  const { hostname, pathname } = URL.parse(href) ?? { hostname: '', pathname: href };
  return (hostname || pathname).replace(/^www\./, '');
}

const PICTURES = /(?:\p{Extended_Pictographic}|\p{Emoji_Modifier}|\p{RI}|\u200d|\ufe0f)+/gu;

/** Without what a voice would give a name to, or take for a way to pronounce something. */
function asSentence(words: string): string[] {
  const said = words
    .replace(PICTURES, ' ')
    .replace(/\s*[\u2190-\u21ff]/g, ', ')
    .replace(/\[\[/g, '[')
    .replace(/\s+/g, ' ')
    .trim();
  if (!/[\p{L}\p{N}]/u.test(said)) return [];
  return [/[.!?…:;]["»”’)]*$/.test(said) ? said : `${said}.`];
}
