import type { Snippet } from 'svelte';
import type { IconSource } from '../glyphs/icon.ts';

/** The way to a page from above; it ends before the page's own title. */
export interface Trail {
  /** Names the navigation. */
  label?: string | undefined;
  items: readonly TrailItem[];
}

export interface TrailItem {
  label: string;
  href?: string | undefined;
  icon?: IconSource | undefined;
  /** Its tile takes the place of the icon. */
  product?: { glyph: string | IconSource } | undefined;
  /** The item opens this in a panel in place of leading somewhere. */
  popover?: Snippet<[() => void]> | undefined;
}
