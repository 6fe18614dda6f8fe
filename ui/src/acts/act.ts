import type { ButtonVariant } from '../buttons/face.ts';
import type { MenuItemRecord } from '../menus/record.ts';

/**
 * One thing that a page or editor offers to do. Its label tells it from the others of its bar. With `items` it is a menu,
 * or a split button when it also does something itself.
 */
export interface Act extends MenuItemRecord {
  /** Shown as its icon. */
  compact?: boolean | undefined;
  /** The bar's main act: it never folds, at most it shrinks to its icon. */
  primary?: boolean | undefined;
  /** Folds only when nothing else is left to fold. */
  keep?: boolean | undefined;
  /** It never folds. */
  pinned?: boolean | undefined;
  /** Stands in the menu even where there is room. */
  inMenu?: boolean | undefined;
  /** Stands behind the menu, at the end of the bar, whatever folds before it: there it is in every bar. */
  atEnd?: boolean | undefined;
  /** Stands in the menu of bars that are narrower, in rem. */
  from?: number | undefined;
  /** The main act is its icon in bars that are narrower, in rem, even where there is room. */
  wordsFrom?: number | undefined;
  /** As the keyboard names it: "⌘Z" or "Ctrl+Z". */
  shortcut?: string | undefined;
  /** A line stands behind it. */
  rule?: boolean | undefined;
  /** The current choice of a menu, shown in the bar in place of the label. */
  value?: string | undefined;
  /** Names the menu of a split button. */
  menuLabel?: string | undefined;
}

/** How an act is drawn in a bar; its measured copy takes the same form. */
export type ActForm = 'split' | 'menu' | 'icon menu' | 'icon' | 'button';

export function formOf(act: Act): ActForm {
  const small = act.compact && act.icon;
  if (!act.items) return small ? 'icon' : 'button';
  if (act.onclick || act.href !== undefined) return 'split';
  return small ? 'icon menu' : 'menu';
}

export const variantOf = ({ primary }: Act): ButtonVariant => (primary ? 'primary' : 'ghost');

export const isOff = ({ disabled, reason }: Act): boolean => disabled ?? Boolean(reason);
