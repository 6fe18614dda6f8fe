import made from '../../fonts/made/graphics.json' with { type: 'json' };

/** A face as its files are found: WOFF2 with its letters, JSON with their widths, and TTF for whoever draws by hand. */
export interface BoardFace {
  weight: number;
  italic: boolean;
  /** Without its ending. */
  file: string;
}

interface BoardFamily {
  name: string;
  like: string;
  notice: string;
  faces: BoardFace[];
}

const families: readonly BoardFamily[] = made;
/** As in CSS, it does not matter how a name is capitalised. */
const byName = new Map(families.map((family) => [family.name.toLowerCase(), family]));
const familyOf = (name: string) => byName.get(name.toLowerCase());

/** What people choose from. */
export const boardFamilies: readonly string[] = families.map(({ name }) => name);

/** The same by what they are like: "sans-serif", "serif" and "monospace". */
export const boardFamiliesLike = (like: string): string[] =>
  families.filter((family) => family.like === like).map(({ name }) => name);

/** The font of titles, in which a text stands that names none. */
export const DISPLAY_FAMILY = 'Space Grotesk';

/** The one that shows letters of a name: that of titles for an empty name, and another one for what we don't have. */
export const boardFamily = (name: string): string =>
  name.trim() === '' ? DISPLAY_FAMILY : (familyOf(name.trim())?.name ?? 'Inter');

/** A family as CSS names it, with what stands in for it; the font of titles for an empty name. */
export function fontStack(family: string): string {
  const name = family.trim();
  if (name === '') return 'var(--font-display), system-ui, sans-serif';
  const known = familyOf(name);
  return `"${known?.name ?? name}", ${STAND_INS[known?.like ?? ''] ?? 'system-ui, sans-serif'}`;
}

const STAND_INS: Readonly<Record<string, string>> = {
  serif: 'Georgia, serif',
  monospace: 'monospace',
};

/** The face that browsers take too: slanted if there is one, then the nearest weight. */
export function boardFaceFor(wanted: {
  family: string;
  weight: number;
  italic: boolean;
}): BoardFace | undefined {
  const faces = familyOf(wanted.family)?.faces ?? [];
  const slanted = faces.filter(({ italic }) => italic === wanted.italic);
  const distance = ({ weight }: BoardFace) => Math.abs(weight - wanted.weight);
  const [nearest] = (slanted.length > 0 ? slanted : faces).toSorted(
    (one, other) => distance(one) - distance(other),
  );
  return nearest;
}

/** The rules by which pages and exports find the faces; `folder` is where the files lie. */
export const boardFontCss = (folder: string): string =>
  families
    .flatMap(({ name, faces }) =>
      faces.map(({ weight, italic, file }) =>
        [
          '@font-face {',
          `  font-family: "${name}";`,
          `  font-style: ${italic ? 'italic' : 'normal'};`,
          `  font-weight: ${weight};`,
          `  src: url("${folder}/${file}.woff2") format("woff2");`,
          '}',
        ].join('\n'),
      ),
    )
    .join('\n');

/** Whose font it is, and its licence; by the slug of its family. */
export const boardFontNotice = (slug: string): string | undefined =>
  families.find(({ name }) => fontSlug(name) === slug)?.notice;

export const fontSlug = (family: string): string =>
  family
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replaceAll(/^-|-$/g, '');
