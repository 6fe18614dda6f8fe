import type { IconSource } from '../glyphs/icon.ts';
import type { MenuItemRecord } from '../menus/record.ts';

/** Something to do with the chosen rows; with `items` it is a menu. */
export interface SelectionAction {
  id: string;
  label: string;
  /** Says more than the label. */
  hint?: string | undefined;
  icon?: IconSource | undefined;
  href?: string | undefined;
  target?: string | undefined;
  disabled?: boolean | undefined;
  /** Why it is disabled. */
  reason?: string | undefined;
  primary?: boolean | undefined;
  items?: readonly MenuItemRecord[] | undefined;
  onclick?: ((event: MouseEvent) => void) | undefined;
}

export const hintOf = ({ hint, label }: SelectionAction): string => hint || label;
