import { FONT_AWESOME_NAMES, SHORT_NAMES } from './iconNames.ts';
import { ICON_STYLES } from './iconStyles.ts';
import { PLAYER_ICONS, SEMANTIC_ICONS } from './meanings.ts';
import { weightOf, type IconProvider, type IconWeight, type Outlines } from './outlines.ts';

const EVERYWHERE = [SEMANTIC_ICONS, SHORT_NAMES, FONT_AWESOME_NAMES].flatMap(Object.values);

/** The names that a page draws without asking anybody: `tables/` holds their outlines. */
export const tableNames = (provider: IconProvider): string[] => {
  const own = Object.values(ICON_STYLES).flatMap((style) =>
    style.provider === provider ? Object.values(style.icons ?? {}) : [],
  );
  return [...new Set([...EVERYWHERE, ...PLAYER_ICONS, ...own])].toSorted();
};

const PHOSPHOR = {
  light: () => import('./tables/phosphor-light.ts'),
  regular: () => import('./tables/phosphor-regular.ts'),
  bold: () => import('./tables/phosphor-bold.ts'),
} satisfies Record<IconWeight, unknown>;

const TABLES = {
  lucide: () => import('./tables/lucide.ts'),
  tabler: () => import('./tables/tabler.ts'),
  fontawesome: () => import('./tables/fontawesome.ts'),
};

/** The outlines of these names in one set, by the names that `normalizeIconName` answers. */
export async function loadOutlines(provider: IconProvider, strokeWidth = 2): Promise<Outlines> {
  const load = provider === 'phosphor' ? PHOSPHOR[weightOf(strokeWidth)] : TABLES[provider];
  return (await load()).outlines;
}
