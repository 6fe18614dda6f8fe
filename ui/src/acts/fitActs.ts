import { foldFrom } from '../toolbars/foldFrom.ts';
import type { Act } from './act.ts';

/** Which acts of a bar go into its menu, by their labels, and whether the main act shrinks. */
export interface Fitting {
  folded: ReadonlySet<string>;
  compactPrimary: boolean;
}

export const ALL_FIT: Fitting = { folded: new Set(), compactPrimary: false };

/** Between two acts, in pixels. */
const GAP = 8;
const MENU_WIDTH = 44;

/**
 * Measures the copies of the acts in `strip`: one marked `data-act` for each, the menu's button `data-menu`, and the main
 * act's small form `data-compact-primary`. The bar is `width` rem wide, and leaves them the `available` pixels.
 */
export function fitActs(
  acts: readonly Act[],
  strip: HTMLElement,
  { width, available, together }: { width: number; available: number; together: boolean },
): Fitting {
  const widths = [...strip.querySelectorAll('[data-act]')].map(widthOf);
  if (widths.length === 0) return ALL_FIT;
  const menu = strip.querySelector('[data-menu]');
  const compact = strip.querySelector('[data-compact-primary]');
  const primary = acts.findIndex((act) => act.primary);
  const inMenu = acts.map((act) => act.inMenu || (act.from ?? 0) > width);

  const { folded, compactPrimary } = foldFrom({
    available,
    together,
    widths: widths.map((width) => width + GAP),
    keep: acts.map((act) => Boolean(act.keep || act.primary)),
    pinned: acts.map((act, at) => Boolean(act.pinned || act.atEnd) && !inMenu[at]),
    inMenu,
    menuWidth: (menu ? widthOf(menu) : MENU_WIDTH) + GAP,
    primary: primary < 0 ? undefined : primary,
    compactWidth: compact ? widthOf(compact) + GAP : undefined,
    startsCompact: (acts[primary]?.wordsFrom ?? 0) > width,
  });
  return { folded: new Set(folded.map((index) => acts[index]?.label ?? '')), compactPrimary };
}

const widthOf = (element: Element) => element.getBoundingClientRect().width;
