import { searchText, wordsOf } from '../../common/searchText.ts';

const SHOWN_WORDS = 24;
/** How many words stand before the one that was searched. */
const LEAD_IN = 6;

/** The beginning of a message as one plain line, or the part of it where a search begins. */
export function excerptOf(markdown: string, search = ''): string {
  const text = plainText(markdown).split(' ');
  const [wanted] = wordsOf(search);
  const found = wanted ? text.findIndex((word) => searchText(word).includes(wanted)) : 0;
  const from = Math.max(0, found - LEAD_IN);
  const shown = text.slice(from, from + SHOWN_WORDS).join(' ');
  return `${from > 0 ? '… ' : ''}${shown}${from + SHOWN_WORDS < text.length ? ' …' : ''}`;
}

/** Without comments and most marks of Markdown. The bounds keep odd texts from taking long. */
function plainText(markdown: string): string {
  return markdown
    .replace(/<!--[^]{0,1000}?-->/g, '')
    .replace(/!?\[([^\]\n]{0,200})\]\([^)\n]{0,1000}\)/g, '$1')
    .replace(/^[ \t]*(?:#{1,6}|>|[-+*]|\d{1,3}\.)[ \t]+/gm, '')
    .replace(/[*`]/g, '')
    .replace(/\s+/g, ' ')
    .trim();
}
