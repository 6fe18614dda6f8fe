/** Widths in CSS pixels, each with the act's share of the gaps. */
export interface Bar {
  available: number;
  /** Each act as it is drawn in the bar, in its order. */
  widths: readonly number[];
  /** Acts that are spared as long as possible. */
  keep: readonly boolean[];
  /** Acts that never fold. */
  pinned?: readonly boolean[] | undefined;
  /** The acts that nobody asked to keep fold all at once. */
  together?: boolean | undefined;
  /** Acts that always live in the menu. */
  inMenu?: readonly boolean[] | undefined;
  /** The "more" button; it takes room as soon as one act is folded. */
  menuWidth: number;
  /** The act that never folds. */
  primary?: number | undefined;
  compactWidth?: number | undefined;
  /** The primary has shrunk from the start. */
  startsCompact?: boolean | undefined;
}

export interface Fold {
  /** Indices of the acts that go into the menu, ascending. */
  folded: number[];
  compactPrimary: boolean;
}

/** Folds from the end: first the acts nobody asked to keep, then the primary shrinks, then the kept ones go too. */
export function foldFrom(bar: Bar): Fold {
  const { available, widths, keep, inMenu, menuWidth, primary, compactWidth } = bar;
  const fromTheEnd = [...widths.keys()]
    .toReversed()
    .filter((act) => act !== primary && !bar.pinned?.[act]);
  const folded = new Set(fromTheEnd.filter((act) => inMenu?.[act]));
  const canShrink = compactWidth !== undefined && primary !== undefined && primary in widths;
  let compactPrimary = canShrink && Boolean(bar.startsCompact);

  function tooWide() {
    const drawn = widths.map((width, act) =>
      folded.has(act) ? 0 : compactPrimary && act === primary ? (compactWidth ?? width) : width,
    );
    return drawn.reduce((sum, width) => sum + width, folded.size > 0 ? menuWidth : 0) > available;
  }

  function foldWhileTooWide(acts: number[]) {
    for (const act of acts) {
      if (!tooWide()) return;
      folded.add(act);
    }
  }

  const unkept = fromTheEnd.filter((act) => !keep[act]);
  if (!bar.together) foldWhileTooWide(unkept);
  else if (tooWide()) for (const act of unkept) folded.add(act);
  compactPrimary ||= canShrink && tooWide();
  foldWhileTooWide(fromTheEnd);

  return { folded: [...folded].toSorted((a, b) => a - b), compactPrimary };
}
