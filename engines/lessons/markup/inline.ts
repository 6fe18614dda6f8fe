import { isLinked, markupToHtml } from './markupToHtml.ts';

/** How letters look. A colour is named, such as "accent", or written as "#rrggbb". */
export interface Formats {
  link?: string;
  colour?: string;
  code?: true;
  bold?: true;
  italic?: true;
  /** Changes that wait for a decision, as `together/changeMark.ts` reads them. Stored texts are without them. */
  added?: string;
  deleted?: string;
}

/** Letters that look alike; lines are parted by a line feed. */
export interface Run {
  text: string;
  formats: Formats;
}

export const PLAIN: Formats = {};

export const textOf = (runs: readonly Run[]): string => runs.map(({ text }) => text).join('');

/** The formats of each letter. Letters of one run have the same record. */
export const formatsOf = (runs: readonly Run[]): Formats[] =>
  runs.flatMap(({ text, formats }) => Array.from({ length: text.length }, () => formats));

/** How they look, whatever waits for a decision there. */
export function looksOf(formats: Formats): Formats {
  if (formats.added === undefined && formats.deleted === undefined) return formats;
  const looks = { ...formats };
  delete looks.added;
  delete looks.deleted;
  return looks;
}

/** What readers see: what is recorded counts as accepted. */
export const seenRuns = (runs: readonly Run[]): Run[] =>
  runs.flatMap(({ text, formats }) =>
    formats.deleted === undefined ? { text, formats: looksOf(formats) } : [],
  );

/** The letters that people see in a stored text, and how they look. */
export function readInline(markup: string): Run[] {
  const runs: Run[] = [];
  const open: { name: string; formats: Formats }[] = [];
  for (const [piece] of markupToHtml(markup).matchAll(/<[^>]*>|[^<]+/g)) {
    const [, closes = '', name = ''] = /^<(\/?)([a-z]+)/.exec(piece) ?? [];
    if (closes)
      open.splice(
        open.findLastIndex((one) => one.name === name),
        1,
      );
    else if (name && name !== 'br') open.push({ name, formats: formatsIn(name, piece) });
    else {
      const formats = Object.assign({}, ...open.map((one) => one.formats));
      runs.push({ text: name ? '\n' : unescaped(piece), formats });
    }
  }
  return runs;
}

function formatsIn(name: string, tag: string): Formats {
  const [, value = ''] = /="([^"]*)"/.exec(tag) ?? [];
  switch (name) {
    case 'strong':
      return { bold: true };
    case 'em':
      return { italic: true };
    case 'code':
      return { code: true };
    case 'a':
      return { link: unescaped(value) };
    default:
      return { colour: value };
  }
}

const unescaped = (text: string) =>
  text
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&amp;', '&');

/**
 * The same as text to be stored. Its notation knows no italics within a word, and none within other formats: so italics reach to
 * the borders of their words, and the other formats are cut there. Blanks at the ends of a format are plain.
 */
export function writeInline(all: readonly Run[]): string {
  const runs = seenRuns(all);
  const text = textOf(runs);
  const formats = formatsOf(runs);
  if (formats.every((one) => one === PLAIN || Object.keys(one).length === 0)) return text;
  const slanted = slantedIn(text, formats);
  for (const { from, to } of slanted) {
    formats[from - 1] = PLAIN;
    if (to < text.length) formats[to] = PLAIN;
  }
  let [markup, at] = ['', 0];
  for (const { from, to } of slanted) {
    markup += `${wrapped(text, formats, at, from)}*${wrapped(text, formats, from, to)}*`;
    at = to;
  }
  return markup + wrapped(text, formats, at, text.length);
}

interface Stretch {
  from: number;
  to: number;
}

function slantedIn(text: string, formats: readonly Formats[]): Stretch[] {
  const slanted: Stretch[] = [];
  const isSlanted = (at: number) => formats[at]?.italic && text[at] !== '\n';
  for (const stretch of stretchesOf(0, text.length, isSlanted)) {
    if (!stretch.value) continue;
    let { from, to } = stretch;
    while (from < to && /[\s*)\]}.,;:!?]/.test(text[from] ?? '')) from += 1;
    while (to > from && /[\s*]/.test(text[to - 1] ?? '')) to -= 1;
    if (from === to) continue;
    while (from > 0 && !/[\s([]/.test(text[from - 1] ?? '')) from -= 1;
    while (to < text.length && !/[\s.,;:!?)\]]/.test(text[to] ?? '')) to += 1;
    if (text.slice(from, to).includes('*')) continue;
    const last = slanted.at(-1);
    if (last && from <= last.to) last.to = Math.max(last.to, to);
    else slanted.push({ from, to });
  }
  return slanted;
}

interface Wrap {
  of: (formats: Formats) => string | true | undefined;
  /** What its words cannot hold. */
  not: RegExp;
  write: (words: string, value: string | true) => string;
}

/** The outer ones first. */
const WRAPS: readonly Wrap[] = [
  {
    of: ({ link }) => (link !== undefined && isLinked(link) ? link : undefined),
    not: /[[\]\n]/,
    write: (words, link) =>
      `[${words}](${String(link).replaceAll(')', '%29').replace(/\s/g, encodeURIComponent)})`,
  },
  { of: ({ colour }) => colour, not: /[{}\n]/, write: (words, colour) => `{{${colour}:${words}}}` },
  { of: ({ code }) => code, not: /[`\n]/, write: (words) => `\`${words}\`` },
  { of: ({ bold }) => bold, not: /[*\n]/, write: (words) => `**${words}**` },
];

function wrapped(
  text: string,
  formats: readonly Formats[],
  from: number,
  to: number,
  [wrap, ...inner]: readonly Wrap[] = WRAPS,
): string {
  if (!wrap) return text.slice(from, to);
  const valueAt = (at: number) =>
    wrap.not.test(text[at] ?? '') ? undefined : wrap.of(formats[at] ?? PLAIN);
  const within = (start: number, end: number) => wrapped(text, formats, start, end, inner);
  return stretchesOf(from, to, valueAt)
    .map(({ from: begin, to: end, value }) => {
      const words = text.slice(begin, end);
      if (value === undefined || !words.trim()) return within(begin, end);
      const start = begin + words.length - words.trimStart().length;
      const stop = begin + words.trimEnd().length;
      return (
        text.slice(begin, start) + wrap.write(within(start, stop), value) + text.slice(stop, end)
      );
    })
    .join('');
}

function stretchesOf<Value>(from: number, to: number, valueAt: (at: number) => Value) {
  const stretches: (Stretch & { value: Value })[] = [];
  for (let at = from; at < to; at++) {
    const value = valueAt(at);
    const last = stretches.at(-1);
    if (last && last.value === value) last.to = at + 1;
    else stretches.push({ from: at, to: at + 1, value });
  }
  return stretches;
}
