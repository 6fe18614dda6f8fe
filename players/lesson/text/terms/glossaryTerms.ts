import type { Glossary } from '@dovrane/engines/lessons/flow/lesson.ts';

/** Finds the terms of a glossary in texts. */
export interface GlossaryMatcher {
  /** Nothing when the glossary names no term. */
  pattern: RegExp | undefined;
  /** By a variant in small letters, as markup has it: the term that it stands for. */
  keyOf: ReadonlyMap<string, string>;
}

const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/** What belongs to a word, in whatever script. */
const WORD = String.raw`[\p{L}\p{M}\p{N}_]`;
/** Scripts that put no blanks between words, and one that writes endings right behind them. */
const UNSPACED = String.raw`[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Thai}]`;
const BEGINS_UNSPACED = new RegExp(`^${UNSPACED}`, 'u');
const ENDS_UNSPACED = new RegExp(`(?:${UNSPACED}|\\p{Script=Hangul})$`, 'u');

const SPECIAL = /[.*+?^${}()|[\]\\/]/g;

function patternOf(variant: string): string {
  const before = BEGINS_UNSPACED.test(variant) ? '' : `(?<!${WORD})`;
  const after = ENDS_UNSPACED.test(variant) ? '' : `(?!${WORD})`;
  return `${before}${escaped(variant).replace(SPECIAL, String.raw`\$&`)}${after}`;
}

/** Of variants that differ in capitals only the first counts, and of several that fit in one place the longest. */
export function glossaryMatcher(glossary: Glossary): GlossaryMatcher {
  const keyOf = new Map<string, string>();
  const variants: string[] = [];
  for (const [key, { synonyms }] of Object.entries(glossary)) {
    for (const variant of [key, ...synonyms]) {
      const known = escaped(variant).toLowerCase();
      if (!variant.trim() || keyOf.has(known)) continue;
      keyOf.set(known, key);
      variants.push(variant);
    }
  }
  if (variants.length === 0) return { pattern: undefined, keyOf };
  const longestFirst = variants.toSorted((one, other) => other.length - one.length);
  // What stands for another sign, as "&amp;", is no place to look in.
  const all = [...longestFirst.map(patternOf), String.raw`&\w+;`];
  return { pattern: new RegExp(all.join('|'), 'giu'), keyOf };
}

/** Nothing is marked in what leads elsewhere, is a title, code, or a number of sources. */
const CLOSED = new Set(['a', 'button', 'code', 'pre', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'sup']);

/** Markup with its terms marked, each as a button that tells what it means. */
export function wrapGlossaryTerms(markup: string, { pattern, keyOf }: GlossaryMatcher): string {
  if (!pattern) return markup;
  const closed: string[] = [];
  return markup
    .split(/(<[^>]*>)/)
    .map((piece) => {
      if (piece.startsWith('<') && piece.endsWith('>')) {
        follow(piece, closed);
        return piece;
      }
      // A "<" that nothing closes is no text either.
      const [text = '', ...rest] = piece.split('<');
      const marked = closed.length > 0 ? text : marksIn(text, pattern, keyOf);
      return [marked, ...rest].join('<');
    })
    .join('');
}

function follow(tag: string, closed: string[]): void {
  const [, end, name = ''] = /^<\s*(\/?)\s*([a-z][a-z\d-]*)/i.exec(tag) ?? [];
  if (!CLOSED.has(name.toLowerCase())) return;
  if (end) closed.pop();
  else if (!tag.endsWith('/>')) closed.push(name);
}

const marksIn = (text: string, pattern: RegExp, keyOf: GlossaryMatcher['keyOf']) =>
  text.replace(pattern, (found) => {
    const key = keyOf.get(found.toLowerCase());
    if (key === undefined) return found;
    const attribute = escaped(key).replaceAll('"', '&quot;');
    return `<span class="dv-term" role="button" tabindex="0" data-dv-glossary="${attribute}">${found}</span>`;
  });
