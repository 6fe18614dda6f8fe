import type { IconSource } from '../glyphs/icon.ts';

/** An entry of a menu, given as data. */
export interface MenuItemRecord {
  /** Its key in the list; its position otherwise. */
  id?: string;
  label: string;
  /** A section with this title starts here. */
  heading?: string | undefined;
  /** A rule stands before it. */
  separator?: boolean | undefined;
  icon?: IconSource | undefined;
  /** A colour shown in place of the icon; null is no colour. */
  swatch?: string | null | undefined;
  href?: string | undefined;
  download?: string | undefined;
  /** The link opens in a new tab. */
  external?: boolean | undefined;
  disabled?: boolean | undefined;
  /** Why it is disabled. */
  reason?: string | undefined;
  description?: string | undefined;
  /** When given, the entry is one choice of several or, with `multiple`, on or off by itself. */
  checked?: boolean | undefined;
  multiple?: boolean | undefined;
  /** Deletes or takes away. */
  danger?: boolean | undefined;
  /** Choosing it leaves the menu open. */
  keepsOpen?: boolean | undefined;
  /** Further entries, shown in place of the list. */
  items?: readonly MenuItemRecord[] | undefined;
  /** Choosing a colour of one's own, drawn by the snippet that `MenuItems` is given for it. */
  custom?: CustomColourChoice | undefined;
  /** A stable name, written to `data-act`. */
  act?: string | undefined;
  onclick?: ((event: MouseEvent) => void) | undefined;
}

/** What a menu shows: known, or fetched as it opens. */
export type MenuEntries = readonly MenuItemRecord[] | (() => Promise<readonly MenuItemRecord[]>);

/** Choices that belong together, under a title. */
export interface MenuSectionRecord {
  title: string;
  choices: readonly (Pick<
    MenuItemRecord,
    'label' | 'icon' | 'checked' | 'disabled' | 'reason' | 'description'
  > & { id: string })[];
  onChoose?(id: string): void;
}

export interface CustomColourChoice {
  fieldLabel: string;
  pickLabel: string;
  applyLabel: string;
  value: string;
  /** Names the choice of no colour; without it a colour must be chosen. */
  none?: string | undefined;
  set: (colour: string) => void;
}
