import type { Hue } from '../glyphs/hues.ts';
import type { IconSource } from '../glyphs/icon.ts';

/** What kind of thing has arrived, as a tile and in a word. */
export interface InboxKind {
  icon: IconSource;
  hue?: Hue | undefined;
  word: string;
}
