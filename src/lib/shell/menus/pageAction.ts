import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';

/** What a page offers to do, wherever the frame shows it. */
export interface PageAction {
  label: string;
  icon: IconSource;
  href?: string | undefined;
  run?: (() => void) | undefined;
  disabled?: boolean | undefined;
  /** It takes something away for good. */
  danger?: boolean | undefined;
}
