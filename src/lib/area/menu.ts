import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** The groups of the main menu, in their order. */
export const MENU_SECTIONS = [
  'nav.daily',
  'nav.work',
  'nav.learning',
] as const satisfies readonly PlainTextKey[];

/** An entry of the main menu. */
export interface MenuEntry {
  section: (typeof MENU_SECTIONS)[number];
  path: string;
  /** Stands in the texts of the frame, which come before those of the area. */
  labelKey: PlainTextKey;
  icon: IconSource;
  /**
   * How much there is to see, read while the menu is drawn, so that it follows a store. "awaiting" are
   * the conversations that wait for an answer, which the frame itself counts.
   */
  count?: 'awaiting' | (() => number);
  /** Left out: always. Read as `count` is. */
  shown?(): boolean;
}
