import { MATH } from './names.ts';
import type { XmlElement } from './xmlNodes.ts';

/** An equation as one would type it in a line: "(a + b) / 2", "√(x + 1)", "∑_(i = 1)^n x_i". */
export function equationText(equation: XmlElement): string {
  return equation.is(MATH, 'oMathPara')
    ? all(equation, 'oMath').map(equationText).join('\n')
    : spaced(sequence(equation));
}

/** Until all is together, these stand around signs that join two terms, and where letters must not touch others. */
const SIGN = '\ufdd0';
const APART = '\ufdd1';

const SIGNS = /[-+−±∓×÷·⋅∗∘=≠≈≃≅≡∼∝<>≤≥≪≫∈∉∋⊂⊃⊆⊇∪∩∧∨→←↔⇒⇐⇔↦∥⊥⊕⊗]/g;
const sign = (one: string) => SIGN + one + SIGN;

function spaced(text: string): string {
  return text
    .replaceAll(/(\s*)\ufdd0(.)\ufdd0\s*/g, (_, gap: string, one: string, at: number) => {
      const before = text.slice(0, at).replaceAll(APART, '').trimEnd().at(-1) ?? SIGN;
      // "−b" has one term, "a − b" has two.
      return '-+−±∓'.includes(one) && `${SIGN}([{|,;^_√`.includes(before) ? gap + one : ` ${one} `;
    })
    .replaceAll(/\ufdd1+(?=[\p{L}\p{Nd}√∑∏∫])/gu, ' ')
    .replaceAll(APART, '')
    .replaceAll(/ {2,}/g, ' ')
    .replaceAll(/(?<=[([{√]) | (?=[)\]},;])/g, '')
    .trim();
}

const all = (node: XmlElement, name: string) =>
  node.elements().filter((child) => child.is(MATH, name));

/** The text of a part: what stands above, below or within. */
const part = (node: XmlElement, name: string) => all(node, name).map(sequence).join('');

/** A property of a structure, such as its brackets; undefined when the file does not say. */
function property(node: XmlElement, name: string): string | undefined {
  const found = node.child(MATH, `${node.local}Pr`)?.child(MATH, name);
  return found && (found.get('val', MATH) ?? '');
}

const isOn = (value: string) => value === 'on' || value === '1' || value === 'true';

/** What stands side by side. */
function sequence(node: XmlElement): string {
  const parts = node.elements().flatMap((child) => {
    const text = textOf(child);
    return text === '' ? [] : { text, isFraction: child.is(MATH, 'f') };
  });
  return parts
    .map(({ text, isFraction }, at) => {
      const touches =
        /[^\ufdd0([{,;|\s]$/.test(parts[at - 1]?.text ?? '') ||
        /^[^\ufdd0)\]},;.|\s]/.test(parts[at + 1]?.text ?? '');
      return isFraction && touches ? `(${text})` : text;
    })
    .join('');
}

function textOf(node: XmlElement): string {
  if (/^(?:del|moveFrom|.*Pr)$/.test(node.local)) return '';
  const own = node.namespace === MATH ? STRUCTURES[node.local] : undefined;
  return own?.(node) ?? sequence(node);
}

const STRUCTURES: Readonly<Record<string, (node: XmlElement) => string>> = {
  r: letters,
  f: (node) => {
    // Without a line between them: so many out of so many.
    const between = property(node, 'type') === 'noBar' ? '¦' : '/';
    return term(part(node, 'num')) + sign(between) + factor(part(node, 'den'));
  },
  rad: (node) => {
    const degree = isOn(property(node, 'degHide') || 'off') ? '' : part(node, 'deg');
    const small = smallIn(degree, RAISED);
    const root = small === undefined ? `√[${degree}]` : `${small}√`;
    return APART + root + factor(part(node, 'e'));
  },
  sSup: (node) => term(part(node, 'e')) + above(part(node, 'sup')),
  sSub: (node) => term(part(node, 'e')) + below(part(node, 'sub')),
  sSubSup: (node) => term(part(node, 'e')) + below(part(node, 'sub')) + above(part(node, 'sup')),
  sPre: (node) => APART + above(part(node, 'sup')) + below(part(node, 'sub')) + part(node, 'e'),
  limLow: (node) => part(node, 'e') + below(part(node, 'lim')),
  limUpp: (node) => part(node, 'e') + above(part(node, 'lim')),
  nary: (node) => {
    const limits = below(part(node, 'sub')) + above(part(node, 'sup'));
    return `${APART}${property(node, 'chr') || '∫'}${limits} ${argument(part(node, 'e'))}${APART}`;
  },
  func: (node) => {
    const [name, of] = [part(node, 'fName'), argument(part(node, 'e'))];
    const gap = of.startsWith('(') && !name.endsWith(')') ? '' : ' ';
    return APART + name + gap + of + APART;
  },
  d: (node) => {
    const between = property(node, 'sepChr') ?? '|';
    const inner = all(node, 'e').map((one) => {
      const [only, ...others] = one.elements().filter(({ local }) => !local.endsWith('Pr'));
      return only?.is(MATH, 'm') && others.length === 0 ? rows(only) : sequence(one);
    });
    const parts = inner.join(between === '|' ? sign(between) : `${between} `);
    return (property(node, 'begChr') ?? '(') + parts + (property(node, 'endChr') ?? ')');
  },
  m: (node) => `[${rows(node)}]`,
  // "&" says where the lines are aligned.
  eqArr: (node) => all(node, 'e').map(sequence).join('; ').replaceAll('&', ''),
  acc: (node) => marked(part(node, 'e'), property(node, 'chr') || '\u0302'),
  bar: (node) => marked(part(node, 'e'), property(node, 'pos') === 'top' ? '\u0305' : '\u0332'),
  phant: (node) => (isOn(property(node, 'show') || 'on') ? part(node, 'e') : ''),
};

/** Also lines that are aligned: "a, = b + c" would say something else. */
const rows = (matrix: XmlElement) =>
  all(matrix, 'mr')
    .map((row) => all(row, 'e').map(sequence).join(', '))
    .join('; ')
    .replaceAll(/,(?=, )|(?<=^|; ), |,(?= \ufdd0[=<>≤≥≈])/g, '');

function letters(run: XmlElement): string {
  const text = run
    .elements()
    .map((child) => (child.local === 't' ? child.text : ''))
    .join('')
    .replaceAll(/\s+/g, ' ')
    // Whoever searches types plain letters.
    .replaceAll(/[\u210e\u{1d400}-\u{1d7ff}]/gu, (letter) => letter.normalize('NFKC'));
  const look = run.child(MATH, 'rPr');
  if (look?.child(MATH, 'nor')) return text;
  // Upright letters are a name, as "sin".
  const isName = look?.child(MATH, 'sty')?.get('val', MATH) === 'p' && /^\p{L}{2,}$/u.test(text);
  return isName ? APART + text + APART : text.replaceAll(SIGNS, sign);
}

/** In brackets, unless it holds together without. */
const term = (text: string) => (/[\ufdd0\ufdd1 ]/.test(outlineOf(text)) ? `(${text})` : text);

/** The same where also a product would fall apart: "1 / (2a)". */
const factor = (text: string) => (SINGLE.test(outlineOf(text)) ? text : `(${text})`);
const SINGLE = /^√?(?:\p{L}|\p{Nd}[\p{Nd}.,]*|\P{L}?•)\p{M}*(?:_[\p{L}\p{N}•]+)?[\p{No}⁺⁻₊₋′]*$/u;

/** With a dot for all that stands in brackets. */
function outlineOf(text: string): string {
  const outline = text.replaceAll(/[([{][^([{)\]}]*[)\]}]/g, '•');
  return outline === text ? text.replaceAll(/^[\s\ufdd1]+|[\s\ufdd1]+$/g, '') : outlineOf(outline);
}

/** What a sum or a function is of: products need no brackets. */
const argument = (text: string) => (text.includes(SIGN) ? term(text) : text);

const RAISED = new Map([...'0123456789+-−=()'].map((one, at) => [one, '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁻⁼⁽⁾'[at]]));
const LOWERED = new Map([...'0123456789+-−=()'].map((one, at) => [one, '₀₁₂₃₄₅₆₇₈₉₊₋₋₌₍₎'[at]]));

/** Undefined when there is no small letter for one of them. */
function smallIn(text: string, forms: ReadonlyMap<string, string | undefined>): string | undefined {
  const found = [...text.replaceAll(/[\s\ufdd0\ufdd1]/g, '')].map((letter) => forms.get(letter));
  return found.includes(undefined) ? undefined : found.join('');
}

function above(text: string): string {
  if (/^[′″‴'*†]*$/.test(text)) return text;
  return smallIn(text, RAISED) ?? `^${[...text].length === 1 ? text : factor(text)}${APART}`;
}

const below = (text: string) => smallIn(text, LOWERED) ?? `_${term(text)}${APART}`;

/** A line goes over all letters, another mark over the last one. */
function marked(text: string, mark: string): string {
  const isLine = mark === '\u0305' || mark === '\u0332';
  return isLine ? text.replaceAll(/[\p{L}\p{N}]/gu, `$&${mark}`) : text + mark;
}
