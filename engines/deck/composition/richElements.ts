import { isPageAddress } from '../targets/openTargets.ts';
import { withoutReferences } from './withoutReferences.ts';

/** How letters differ from those of their box. */
export interface RichLook {
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  strike?: boolean;
  /** In letters of one width. */
  code?: boolean;
  raised?: 'super' | 'sub';
  /** As style sheets write it; no address is in it. */
  colour?: string;
  /** In pixels of the canvas, when it does not follow the box. */
  size?: number;
  /** Times that size. */
  scale?: number;
  font?: string;
  /** Of a page or a mailbox. */
  href?: string;
}

export type RichAlignment = 'left' | 'center' | 'right' | 'justify';

/** What a tag of HTML does to the text behind it. */
export interface RichElement {
  name: string;
  look?: RichLook;
  /** Its text stands in paragraphs of its own. */
  isBlock?: boolean;
  heading?: number;
  align?: RichAlignment;
  /** What it holds is no text. */
  isUnseen?: boolean;
  /** It holds nothing, and stands for this. */
  says?: string;
  /** The number of a list's next item. */
  next?: number;
  /** The first paragraph of an item is there. */
  isBegun?: boolean;
}

const LOOKS: Readonly<Record<string, RichLook>> = {
  b: { bold: true },
  strong: { bold: true },
  i: { italic: true },
  em: { italic: true },
  cite: { italic: true },
  u: { underline: true },
  ins: { underline: true },
  s: { strike: true },
  strike: { strike: true },
  del: { strike: true },
  code: { code: true },
  kbd: { code: true },
  samp: { code: true },
  pre: { code: true },
  sup: { raised: 'super' },
  sub: { raised: 'sub' },
  small: { scale: 0.8 },
  big: { scale: 1.25 },
};
const BLOCKS =
  /^(address|article|aside|blockquote|center|dd|details|div|dl|dt|figcaption|figure|footer|form|h[1-6]|header|li|main|nav|ol|p|pre|section|summary|table|tbody|thead|tr|ul)$/;
const UNSEEN =
  /^(audio|canvas|head|iframe|math|noscript|object|script|select|style|svg|template|textarea|title|video)$/;
const EMPTY = /^(area|base|col|embed|hr|input|link|meta|param|source|track|wbr)$/;

const HEADING_SCALES = [2, 1.5, 1.25, 1.1, 1, 0.9];

const TAG = /^<([a-z][\w-]*)((?:"[^"]*"|'[^']*'|[^"'>])*)>/i;
const ATTRIBUTES = /([\w-]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'=<>`]+))/g;

/** Nothing for what is no tag, such as a comment, or holds and says nothing. */
export function elementOf(markup: string): RichElement | undefined {
  const [, written, rest = ''] = TAG.exec(markup) ?? [];
  const name = written?.toLowerCase() ?? '';
  if (name === '' || EMPTY.test(name)) return undefined;
  const own = new Map(
    Array.from(rest.matchAll(ATTRIBUTES), ([, key = '', double, single, bare]) => [
      key.toLowerCase(),
      withoutReferences(double ?? single ?? bare ?? ''),
    ]),
  );
  if (name === 'br') return { name, says: '\n' };
  if (name === 'img') return { name, says: own.get('alt') ?? '' };
  if (name === 'td' || name === 'th') return { name, says: '\t' };
  const heading = Number(/^h([1-6])$/.exec(name)?.[1] ?? 0);
  const style = styleOf(own.get('style') ?? '');
  const align = alignmentOf(
    style.get('text-align') ?? own.get('align') ?? (name === 'center' ? name : ''),
  );
  const href = name === 'a' ? (own.get('href') ?? '').trim() : '';
  return {
    name,
    look: {
      ...LOOKS[name],
      ...(heading > 0 && { bold: true, scale: HEADING_SCALES[heading - 1] ?? 1 }),
      ...(isPageAddress(href) && { href }),
      ...looksIn(style, name === 'font' ? own.get('color') : undefined),
    },
    ...(BLOCKS.test(name) && { isBlock: true }),
    ...(UNSEEN.test(name) && !/\/\s*$/.test(rest) && { isUnseen: true }),
    ...(heading > 0 && { heading }),
    ...(align && { align }),
    ...(name === 'ol' && { next: Number.parseInt(own.get('start') ?? '1', 10) || 1 }),
  };
}

const styleOf = (style: string) =>
  new Map(
    style.split(';').map((one) => {
      const cut = one.indexOf(':');
      return [one.slice(0, Math.max(0, cut)).trim().toLowerCase(), one.slice(cut + 1).trim()];
    }),
  );

const alignmentOf = (value: string): RichAlignment | undefined =>
  (['left', 'center', 'right', 'justify'] as const).find((one) => one === value.toLowerCase());

/** Names, numbers and functions, but nothing that loads something. */
const isColour = (value: string | undefined): value is string =>
  value !== undefined && /^[#\w\s(),.%/-]{1,200}$/.test(value) && !/url\s*\(/i.test(value);

function looksIn(style: ReadonlyMap<string, string>, colour?: string): RichLook {
  const own = (name: string) => style.get(name)?.toLowerCase() ?? '';
  const [written, weight, slant] = [own('color') || colour, own('font-weight'), own('font-style')];
  const lines = own('text-decoration') + own('text-decoration-line');
  const [, size = '', unit = ''] = /^(\d*\.?\d+)(px|pt|r?em|%)$/.exec(own('font-size')) ?? [];
  const length = Number(size);
  const [font = ''] = (style.get('font-family') ?? '').split(',');
  const family = font.trim().replaceAll(/^["']|["']$/g, '');
  return {
    ...(isColour(written) && { colour: written }),
    ...(weight !== '' && { bold: /^(bold(er)?|[6-9]00)$/.test(weight) }),
    ...(slant !== '' && { italic: /^(italic|oblique)/.test(slant) }),
    ...(lines.includes('underline') && { underline: true }),
    ...(lines.includes('line-through') && { strike: true }),
    ...(length > 0 && unit === 'px' && { size: length }),
    ...(length > 0 && unit === 'pt' && { size: (length * 4) / 3 }),
    ...(length > 0 && /em|%/.test(unit) && { scale: unit === '%' ? length / 100 : length }),
    ...(/^[\w\s-]{1,60}$/.test(family) && { font: family }),
  };
}
