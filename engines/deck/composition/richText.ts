import { Lexer, type MarkedToken, type Token, type Tokens } from 'marked';
import { isPageAddress } from '../targets/openTargets.ts';
import { elementOf, type RichAlignment, type RichElement, type RichLook } from './richElements.ts';
import { withoutReferences } from './withoutReferences.ts';

export interface RichRun extends RichLook {
  /** With U+000A where a line breaks within the paragraph. */
  text: string;
}

export interface RichParagraph {
  runs: RichRun[];
  /** In how many lists it stands. */
  level: number;
  /** What stands before it in a list: a bullet or its number. Further paragraphs of an item have none. */
  marker?: 'bullet' | number;
  /** Its letters are larger already. */
  heading?: number;
  isQuote?: boolean;
  align?: RichAlignment;
}

/**
 * Reads what somebody wrote in markdown, HTML or both into paragraphs, without a page: whoever shows them writes the markup, so
 * nothing of a stranger's gets into it. What is no text, such as scripts and pictures, is left out.
 */
export function readRichText(text: string): RichParagraph[] {
  const writer = new RichWriter();
  for (const part of partsOf(text)) writer.write(part);
  return writer.end();
}

/** The same without its looks, line by line. */
export const plainOf = (text: string): string =>
  readRichText(text)
    .map(({ runs }) => runs.map((run) => run.text).join(''))
    .join('\n');

/** Each level of a list or quotation is read within the one around it: more than anybody writes would end that. */
const DEEPEST = /^(?:[ \t]*(?:>|[-+*][ \t]|\d+[.)][ \t])){30}/m;

// On slides, a new line is one.
function partsOf(text: string): Token[] {
  if (DEEPEST.test(text)) return [{ type: 'text', raw: text, text }];
  return new Lexer({ gfm: true, breaks: true }).lex(text);
}

const INLINE = { gfm: true, breaks: false };

class RichWriter {
  readonly #paragraphs: RichParagraph[] = [];
  #open: RichElement[] = [];
  #now: RichParagraph | undefined;

  end(): RichParagraph[] {
    this.#endParagraph();
    return this.#paragraphs;
  }

  write(part: Token): void {
    // No extension adds kinds of its own.
    const token = part as MarkedToken;
    switch (token.type) {
      case 'paragraph':
        return this.#within({ name: 'p', isBlock: true }, token.tokens);
      case 'heading':
        return this.#within(elementOf(`<h${token.depth}>`), token.tokens);
      case 'blockquote':
        return this.#within(elementOf('<blockquote>'), token.tokens);
      case 'list':
        return this.#writeList(token);
      case 'table':
        return this.#writeTable(token);
      case 'code':
        // Whoever stands something in by four blanks means no program.
        return token.codeBlockStyle === 'indented'
          ? this.#within({ name: 'p', isBlock: true }, Lexer.lexInline(token.text, INLINE))
          : this.#within(elementOf('<pre>'), [{ type: 'text', raw: token.text, escaped: true }]);
      case 'strong':
        return this.#within(elementOf('<b>'), token.tokens);
      case 'em':
        return this.#within(elementOf('<i>'), token.tokens);
      case 'del':
        return this.#within(elementOf('<s>'), token.tokens);
      case 'codespan':
        return this.#within(elementOf('<code>'), [
          { type: 'text', raw: token.text, escaped: true },
        ]);
      case 'link':
        return this.#writeLink(token);
      case 'br':
        return this.#say('\n');
      case 'html':
        return this.#writeMarkup(token);
      case 'text':
        if (token.tokens) return token.tokens.forEach((one) => this.write(one));
        return this.#writeText(token.text ?? token.raw, token.escaped === true);
      case 'escape':
        return this.#writeText(token.text, true);
      case 'image':
        return this.#writeText(token.text);
      default:
        return undefined;
    }
  }

  #within(element: RichElement | undefined, tokens: readonly Token[] = []): void {
    const before = this.#open;
    if (element) this.#begin(element);
    for (const token of tokens) this.write(token);
    if (element?.isBlock) this.#endParagraph();
    // Tags that nobody closed end here too.
    this.#open = before;
  }

  #writeList({ ordered, start, items }: Tokens.List): void {
    const list = { name: ordered ? 'ol' : 'ul', isBlock: true, next: Number(start) || 1 };
    const before = this.#open;
    this.#begin(list);
    for (const { tokens } of items) this.#within(elementOf('<li>'), tokens);
    this.#open = before;
  }

  #writeTable({ header, rows }: Tokens.Table): void {
    for (const row of [header, ...rows]) {
      const cells = row.flatMap(({ tokens }) => [
        ...tokens,
        { type: 'escape', raw: '', text: '\t' },
      ]);
      this.#within({ name: 'tr', isBlock: true }, cells.slice(0, -1));
    }
  }

  #writeLink({ href, tokens }: Tokens.Link): void {
    const address = withoutReferences(href).trim();
    const look = isPageAddress(address) ? { href: address } : {};
    this.#within({ name: 'a', look }, tokens);
  }

  /** A block of markup comes as a whole, tags between words come one by one. */
  #writeMarkup(token: Tokens.HTML | Tokens.Tag): void {
    if (token.block) return Lexer.lexInline(token.raw, INLINE).forEach((one) => this.write(one));
    const [, closed] = /^<\/([a-z][\w-]*)/i.exec(token.raw) ?? [];
    if (closed !== undefined) return this.#close(closed.toLowerCase());
    const element = elementOf(token.raw);
    if (!element) return undefined;
    if (element.says !== undefined) return this.#writeText(element.says, true);
    // Nobody has to close these before the next one.
    const { name } = element;
    if (name === 'li') this.#close(name, ['ul', 'ol']);
    else if (element.isBlock) this.#close('p', ['li', 'td']);
    this.#begin(element);
  }

  #begin(element: RichElement): void {
    if (element.isBlock) this.#endParagraph();
    this.#open = [...this.#open, element];
  }

  /** Up to the elements that keep it open. */
  #close(name: string, within: readonly string[] = []): void {
    const at = this.#open.findLastIndex((one) => one.name === name || within.includes(one.name));
    const element = this.#open[at];
    if (element?.name !== name) return;
    if (this.#open.slice(at).some(({ isBlock }) => isBlock)) this.#endParagraph();
    this.#open = this.#open.slice(0, at);
  }

  #writeText(text: string, isLiteral = false): void {
    const isWritten = this.#open.some(({ name }) => name === 'pre');
    const read = isLiteral ? text : withoutReferences(text.replaceAll(/[ \t\r\n\f]+/g, ' '));
    const last = this.#now?.runs.at(-1)?.text ?? '\n';
    this.#say(isWritten || isLiteral || !/\s$/.test(last) ? read : read.replace(/^ /, ''));
  }

  #say(text: string): void {
    if (text === '' || this.#open.some(({ isUnseen }) => isUnseen)) return;
    const { runs } = (this.#now ??= this.#beginParagraph());
    const look = lookOf(this.#open);
    const last = runs.at(-1);
    if (last && isSameLook(last, look)) last.text += text;
    else runs.push({ ...look, text });
  }

  #beginParagraph(): RichParagraph {
    const lists = this.#open.filter(({ name }) => name === 'ul' || name === 'ol');
    const [list, item] = [lists.at(-1), this.#open.findLast(({ name }) => name === 'li')];
    const heading = this.#open.findLast((one) => one.heading !== undefined)?.heading;
    const align = this.#open.findLast((one) => one.align !== undefined)?.align;
    const isFirst = list && item && !item.isBegun;
    if (item) item.isBegun = true;
    const marker = list?.name === 'ol' ? (list.next ?? 1) : 'bullet';
    if (isFirst && typeof marker === 'number') list.next = marker + 1;
    return {
      runs: [],
      level: lists.length,
      ...(isFirst && { marker }),
      ...(heading !== undefined && { heading }),
      ...(align && { align }),
      ...(this.#open.some(({ name }) => name === 'blockquote') && { isQuote: true }),
    };
  }

  #endParagraph(): void {
    const paragraph = this.#now;
    this.#now = undefined;
    const last = paragraph?.runs.at(-1);
    if (!paragraph || !last) return;
    last.text = last.text.trimEnd();
    if (last.text === '') paragraph.runs.pop();
    if (paragraph.runs.length > 0) this.#paragraphs.push(paragraph);
  }
}

function lookOf(open: readonly RichElement[]): RichLook {
  const look: RichLook = Object.assign({}, ...open.map((one) => one.look));
  const scale = open.reduce((all, one) => all * (one.look?.scale ?? 1), 1);
  return scale === 1 ? look : { ...look, scale };
}

function isSameLook(run: RichRun, look: RichLook): boolean {
  const names = new Set([...Object.keys(run), ...Object.keys(look)]);
  names.delete('text');
  return [...names].every((name) => Reflect.get(run, name) === Reflect.get(look, name));
}
