import made from './made/catalogue.json' with { type: 'json' };

interface Served {
  name: string;
  serves: string[];
  letters: string;
  files: string[];
}

const families: readonly Served[] = made;
const byName = new Map(
  families.flatMap((family) =>
    [family.name, ...family.serves].map((name) => [name.toLowerCase(), family] as const),
  ),
);
const [fallback] = families;

/** The family that shows what a document asks for; the first one serves the empty name and all unknown ones. */
export function familyFor(name: string): string {
  return (byName.get(name.trim().toLowerCase()) ?? fallback)?.name ?? '';
}

/** What styles call all fonts of its kind. */
export function genericFamilyFor(name: string): string {
  const family = familyFor(name);
  if (family === 'Cousine') return 'monospace';
  return ['Tinos', 'Caladea', 'Gelasio'].includes(family) ? 'serif' : 'sans-serif';
}

/** Its font files: regular, bold, italic, bold italic, as far as there are any. */
export function filesOf(family: string): readonly string[] {
  return byName.get(family.toLowerCase())?.files ?? [];
}

/** The names that people choose from: those of the fonts that other programs have. */
export const offeredFonts: readonly string[] = families
  .filter(({ letters }) => letters === 'western')
  .flatMap(({ serves }) => serves.slice(0, 1))
  .toSorted();

/** Letters that common fonts lack, with the family that has them, which a text can need beside its own. */
const OTHERS: readonly (readonly [letters: string, found: RegExp])[] = [
  ['arabic', /[\u0600-\u06ff\u0750-\u077f\ufb50-\ufdff\ufe70-\ufefc]/],
  ['hebrew', /[\u0590-\u05ff\ufb1d-\ufb4f]/],
  // Its signs are also those of Chinese and Japanese, for which nobody needs its letters.
  ['korean', /[\u1100-\u11ff\u3131-\u318e\uac00-\ud7a3]/],
  ['emoji', /\p{Emoji_Presentation}|[\u0023-\u2bff]\ufe0f/u],
  ['signs', /[\u20d0-\u20f0\u2190-\u23ff\u2460-\u249f\u24b6-\u27bf\u2900-\u2bff\uf020-\uf0ff]/],
];

const otherFamilies = OTHERS.flatMap(([letters, found]) => {
  const family = families.find((one) => one.letters === letters);
  return family ? [{ family: family.name, found }] : [];
});

/** Whether a family is there for such letters alone: nobody chooses it. */
export const isForOthers = (name: string) => otherFamilies.some(({ family }) => family === name);

/** Families that hold letters of this text which the common ones lack. */
export function otherFamiliesIn(text: string): string[] {
  return otherFamilies.filter(({ found }) => found.test(text)).map(({ family }) => family);
}

/** Letters that some of the families lack which people choose from; the Greek ones of formulas are among them. */
const RARE =
  /[\u0149\u0162\u0163\u0180-\u05ff\u1e00-\u2012\u2016\u2017\u201f\u2023-\u2025\u2027-\u202f\u2031-\u2038\u203b-\u20ab\u20ad-\u2121\u2123-\u218f]|\ud835[\udea8-\udfcb]/;

/** Whether the family that serves all others may have to lend letters to this text. */
export const hasRareLetters = (text: string) => RARE.test(text);

/** The same for a single letter; undefined when any font may have it. */
export function otherFamilyOf(letter: string): string | undefined {
  return otherFamilies.find(({ found }) => found.test(letter))?.family;
}
