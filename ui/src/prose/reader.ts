import { Lexer, type TokensList } from 'marked';
import { asWritten, blocksOf, type Block } from './blocks.ts';
import { readingOf } from './formulas.ts';

/**
 * Reads a text that may grow at its end. Blocks that no further text can change are read once, and stay the same
 * records, so that they are not drawn again either.
 */
export class MarkdownReader {
  #source = '';
  #settled: Block[] = [];

  read(markdown: string): Block[] {
    const text = markdown.replace(/\r\n?/g, '\n');
    if (!text.startsWith(this.#source)) this.#startAnew();
    let tokens = tokensOf(text.slice(this.#source.length));
    if (!tokens) return [...this.#settled, asWritten(text.slice(this.#source.length))];

    if (hasDefinitions(tokens)) {
      // Links anywhere in the text may refer to them, so it can only be read as a whole.
      if (this.#source) {
        this.#startAnew();
        tokens = tokensOf(text) ?? tokens;
      }
      return blocksOf(tokens);
    }

    const open = firstOpen(tokens);
    const closed = tokens.splice(0, open);
    this.#source += closed.map(({ raw }) => raw).join('');
    this.#settled = [...this.#settled, ...blocksOf(closed)];
    return [...this.#settled, ...blocksOf(tokens)];
  }

  #startAnew() {
    this.#source = '';
    this.#settled = [];
  }
}

const hasDefinitions = ({ links }: TokensList) => Object.keys(links).length > 0;

function tokensOf(text: string): TokensList | undefined {
  try {
    return Lexer.lex(text, readingOf(text));
  } catch {
    // Thousands of levels are more than the lexer can stand.
    return undefined;
  }
}

/** The last block may go on, and with it whatever stands before it without a blank line between. */
function firstOpen(tokens: TokensList): number {
  const isSpace = (index: number) => tokens[index]?.type === 'space';
  let index = tokens.length - 1;
  while (isSpace(index)) index -= 1;
  // "12" may become the next item of the list before it, and "***" the start of words that go on with it.
  if (/^[\s\d*_-]{1,9}$/.test(tokens[index]?.raw ?? '')) index -= 2;
  while (index > 0 && !isSpace(index - 1)) index -= 1;
  return Math.max(index, 0);
}
