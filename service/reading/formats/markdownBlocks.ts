import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import { lexer, type Token, type Tokens } from 'marked';
import { joinLines, runsOn, type Block } from './block.ts';

/** A text in Markdown, or one without any signs: that is read as it stands. */
export function markdownBlocks(text: string): Block[] {
  return lexer(text.replace(/^---\n[^]*?\n---\n/, '')).flatMap(blocksOf);
}

function blocksOf(token: Token): Block[] {
  if (isHeading(token)) return [{ text: wordsOf(token), level: token.depth }];
  if (isList(token)) {
    return token.items.map((item) => ({ text: wordsOf(item), aside: isInPageLink(item) }));
  }
  if (isTable(token)) {
    const cell = ({ tokens }: Tokens.TableCell) => tokens.map(wordsOf).join('');
    return [token.header, ...token.rows].map((row) => ({ text: row.map(cell).join(' | ') }));
  }
  switch (token.type) {
    case 'space':
    case 'hr':
    case 'def':
      return [];
    case 'code':
      return [{ text: wordsOf(token) }];
    default:
      return [{ text: unbroken(wordsOf(token)) }];
  }
}

// Extensions may bring tokens of any shape, so the library leaves it to its users to tell them apart.
const isHeading = (token: Token): token is Tokens.Heading => token.type === 'heading';
const isList = (token: Token): token is Tokens.List => token.type === 'list';
const isTable = (token: Token): token is Tokens.Table => token.type === 'table';

/** Without the ends of lines at which a sentence goes on; an address keeps its lines. */
function unbroken(text: string): string {
  const lines = text.split('\n');
  return lines.reduce((whole, line, at) =>
    runsOn(lines[at - 1] ?? '') ? joinLines(whole, line) : `${whole}\n${line}`,
  );
}

/** What people read of it, without the signs. */
function wordsOf(token: Token): string {
  if (token.type === 'br') return '\n';
  if (isList(token)) return token.items.map((item) => `\n${wordsOf(item)}`).join('');
  if (token.type === 'html') return token.raw.replace(HTML, '');
  if ('tokens' in token && token.tokens) return token.tokens.map(wordsOf).join('');
  return unescape('text' in token ? String(token.text) : token.raw);
}

/** "<name>" in a letter is none. */
const HTML =
  /<!--[^]*?-->|<\/?(?:a|b|br|center|code|details|div|em|h\d|hr|i|img|kbd|li|ol|p|pre|s|small|span|strong|sub|summary|sup|t[dhr]|table|tbody|thead|u|ul)\b[^<>]*>/gi;

/** A line of a table of contents. */
function isInPageLink(item: Token): boolean {
  return /^[\s\d.*+-]*\[[^[\]]*\]\(#[^()]*\)\s*$/m.test(item.raw.split('\n', 1)[0] ?? '');
}
