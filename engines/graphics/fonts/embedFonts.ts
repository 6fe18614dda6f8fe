import { boardFontCss, boardFontNotice, fontSlug } from './boardFonts.ts';
import type { FontUsage } from './fontUsage.ts';

/** The bytes of a font as a "data:" address, by the name of its file. */
export type FetchFontFile = (file: string) => Promise<string | undefined>;

/** The style sheet that a drawing takes along: the faces of its letters, and whose they are. */
export async function fontStyleFor(
  usages: ReadonlyMap<string, FontUsage>,
  fetchFile: FetchFontFile,
): Promise<string> {
  const families = [...usages.keys()];
  const css = await inlineFontFaces(boardFontCss('fonts'), families, fetchFile, usages);
  const noticeOf = (slug: string) => Promise.resolve(boardFontNotice(slug));
  return (await fontNoticeComments(families, css, noticeOf)) + css;
}

/** The rules of a style sheet that a drawing needs, with the fonts inside them. */
export async function inlineFontFaces(
  css: string,
  families: readonly string[],
  fetchFile: FetchFontFile,
  usages: ReadonlyMap<string, FontUsage> = new Map(),
): Promise<string> {
  const wanted = new Set(families.map((family) => family.trim()).filter(Boolean));
  if (wanted.size === 0) return '';
  const fitting = [...css.matchAll(/@font-face[^}]*\}/g)]
    .map(([rule]) => readRule(rule))
    .filter((face) => wanted.has(face.family) && fits(face, usages.get(face.family)));
  const chosen = new Map(
    [...usages].map(([family, { weights }]) => {
      const offered = fitting.flatMap((face) =>
        face.family === family && face.weight !== undefined ? [face.weight] : [],
      );
      return [family, new Set([...weights].map((weight) => nearestWeight(offered, weight)))];
    }),
  );
  const kept = fitting.filter(
    ({ family, weight }) => weight === undefined || (chosen.get(family)?.has(weight) ?? true),
  );
  const rules = await Promise.all(kept.map(({ rule }) => withFontInside(rule, fetchFile)));
  return rules.filter((rule) => rule !== undefined).join('\n');
}

interface FaceRule {
  rule: string;
  family: string;
  weight: number | undefined;
  italic: boolean;
  ranges: CodePointRange[] | null;
}

function readRule(rule: string): FaceRule {
  const valueOf = (name: string) =>
    new RegExp(`[\\s{;]${name}\\s*:\\s*([^;}]*)`).exec(rule)?.[1] ?? '';
  const weight = /\d+/.exec(valueOf('font-weight'));
  return {
    rule,
    family: /(["'])(.*?)\1/.exec(valueOf('font-family'))?.[2]?.trim() ?? '',
    weight: weight ? Number(weight[0]) : undefined,
    italic: valueOf('font-style').includes('italic'),
    ranges: parseUnicodeRange(valueOf('unicode-range')),
  };
}

function fits({ italic, ranges }: FaceRule, usage: FontUsage | undefined): boolean {
  if (!usage) return true;
  if (italic && !usage.italic) return false;
  const { codePoints } = usage;
  if (!ranges || codePoints.size === 0) return true;
  return ranges.some(({ from, to }) => [...codePoints].some((at) => at >= from && at <= to));
}

const nearestWeight = (offered: readonly number[], wanted: number) =>
  offered.toSorted((one, other) => Math.abs(one - wanted) - Math.abs(other - wanted))[0];

async function withFontInside(rule: string, fetchFile: FetchFontFile): Promise<string | undefined> {
  const addresses = [...rule.matchAll(/url\(([^)]*)\)/g)]
    .map(([, address = '']) =>
      address
        .trim()
        .replaceAll(/^["']|["']$/g, '')
        .trim(),
    )
    .filter((address) => address.endsWith('.woff2'));
  let inlined = rule;
  for (const address of new Set(addresses)) {
    const data = await fetchFile(address.split('/').at(-1) ?? '');
    if (!data) return undefined;
    inlined = inlined.replaceAll(address, () => data);
  }
  return inlined;
}

export interface CodePointRange {
  from: number;
  to: number;
}

/** Null when it names none, or cannot be read: such a face may hold any letter. */
export function parseUnicodeRange(value: string): CodePointRange[] | null {
  const parts = value
    .split(',')
    .map((part) => part.trim().replace(/^U\+/i, ''))
    .filter(Boolean);
  const ranges = parts.map((part) => {
    const [first = '', last = first] = part.includes('?')
      ? [part.replaceAll('?', '0'), part.replaceAll('?', 'F')]
      : part.split('-');
    return { from: readHex(first), to: readHex(last) };
  });
  const isReadable = ranges.every(({ from, to }) => !Number.isNaN(from + to));
  return ranges.length > 0 && isReadable ? ranges : null;
}

const readHex = (digits: string) =>
  /^[0-9a-f]+$/i.test(digits) ? Number.parseInt(digits, 16) : Number.NaN;

/** Whose fonts stand in a style sheet, as its comments. */
export async function fontNoticeComments(
  families: readonly string[],
  css: string,
  fetchNotice: (slug: string) => Promise<string | undefined>,
): Promise<string> {
  const named = families.filter(
    (family) => css.includes(`"${family}"`) || css.includes(`'${family}'`),
  );
  const notices = await Promise.all(named.map((family) => fetchNotice(fontSlug(family))));
  const comments = named.flatMap((family, at) => {
    const notice = notices[at]?.replaceAll('*/', '* /').trim();
    return notice ? [`/* ${family}\n${notice}\n*/\n`] : [];
  });
  return comments.join('');
}
