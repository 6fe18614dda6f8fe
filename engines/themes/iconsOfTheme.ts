import { DEFAULT_ICON_NAME } from '../icons/iconNames.ts';
import { iconStyleOf, type IconStyle } from '../icons/iconStyles.ts';
import { SEMANTIC_ICONS } from '../icons/meanings.ts';
import { themeAlias } from './findTheme.ts';
import { THEMES } from './themes.ts';

/** The set that a theme draws its icons from, and the icon for each meaning. */
export function iconSetOf(theme: string | undefined): Required<IconStyle> {
  const id = themeAlias(theme ?? '');
  const { provider, strokeWidth } = iconStyleOf(id);
  const own = Object.hasOwn(THEMES, id) ? THEMES[id]?.icons?.icons : undefined;
  return { provider, strokeWidth, icons: { ...SEMANTIC_ICONS, ...own } };
}

export const themeStrokeWidth = (theme: string | undefined): number => iconSetOf(theme).strokeWidth;

/** Meanings of which no theme has an icon of its own. */
const OTHERS: Readonly<Record<string, string>> = {
  accordion_item: DEFAULT_ICON_NAME,
  button: 'arrow-right',
  checklist_item: 'check',
  divider: 'star',
  expand: 'chevron-down',
  list_bullet: DEFAULT_ICON_NAME,
  statement: 'quote',
  volume: 'volume-2',
};

/** The icon for a meaning; what an author has chosen comes first. */
export function iconNameFor(theme: string | undefined, meaning: string, chosen = ''): string {
  // Sets write "chevron-down".
  if (chosen.trim()) return chosen.trim().replaceAll('_', '-');
  const { icons } = iconSetOf(theme);
  for (const names of [icons, OTHERS]) {
    if (Object.hasOwn(names, meaning) && names[meaning]) return names[meaning];
  }
  return meaning.replaceAll('_', '-');
}
