import { getDefaults, Tokenizer, type MarkedOptions, type Tokens } from 'marked';

/** A formula, which stays as it was written: no sign in it means anything to markdown. */
export interface FormulaToken {
  type: 'formula';
  raw: string;
}

/** Up to a blank line, and no further than anybody writes: one that is left open takes no more with it. */
const WRITTEN = String.raw`(?:[^\n]|\n(?![ \t]*(?:\n|$))){1,4000}?`;
const WITHIN = String.raw`\\\(${WRITTEN}\\\)|\$\$${WRITTEN}\$\$`;
/** "\[" is also how a mere bracket is kept from being a link: only what has its lines to itself is a formula. */
const ALONE = String.raw` {0,3}(?:\$\$${WRITTEN}\$\$|\\\[${WRITTEN}\\\])[ \t]*(?:\n+|$)`;

const SIGNS = /\\[([]|\$\$/;
const BLANK_LINE = /\n[ \t]*\n/;

/** How the lexer reads a text: most have no formulas, and are read faster without looking for them. */
export const readingOf = (text: string): MarkedOptions | undefined =>
  SIGNS.test(text) ? withFormulas : undefined;

/** Stars and lines in a formula don't end what is emphasised around it. */
class FormulaTokenizer extends Tokenizer {
  /** The last text that was asked about, which is asked about again at each of its stars. */
  #masked = '';
  #unread = '';

  override emStrong(text: string, masked: string, before?: string) {
    return super.emStrong(text, this.#withoutFormulas(text, masked), before);
  }

  override del(text: string, masked: string, before?: string): Tokens.Del | undefined {
    return super.del(text, this.#withoutFormulas(text, masked), before);
  }

  /** `masked` ends with `text`, and has already lost the letters of whatever else is not emphasised. */
  #withoutFormulas(text: string, masked: string): string {
    if (masked !== this.#masked) {
      this.#masked = masked;
      const from = masked.length - text.length;
      let at = from;
      this.#unread = masked.slice(0, from);
      for (const { 0: formula, index } of text.matchAll(new RegExp(WITHIN, 'g'))) {
        this.#unread += masked.slice(at, from + index) + 'a'.repeat(formula.length);
        at = from + index + formula.length;
      }
      this.#unread += masked.slice(at);
    }
    return this.#unread;
  }
}

const withFormulas: MarkedOptions = {
  ...getDefaults(),
  tokenizer: new FormulaTokenizer(),
  extensions: {
    renderers: {},
    childTokens: {},
    inline: [formulaAt(WITHIN)],
    startInline: [(text) => placeOf(/\\\(|\$\$/, text)],
    block: [formulaAt(ALONE)],
    // A paragraph ends where a formula has lines to itself.
    startBlock: [(text) => placeOf(new RegExp(`\n${ALONE}`), text.split(BLANK_LINE, 1)[0] ?? '')],
  },
};

function formulaAt(form: string) {
  const start = new RegExp(`^(?:${form})`);
  return (text: string): FormulaToken | undefined => {
    const raw = start.exec(text)?.[0];
    return raw === undefined ? undefined : { type: 'formula', raw };
  };
}

function placeOf(sign: RegExp, text: string): number | undefined {
  const at = text.search(sign);
  return at < 0 ? undefined : at;
}
