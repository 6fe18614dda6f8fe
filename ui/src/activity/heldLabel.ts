/** What an activity says now, and the newer text that waits to take its place. */
export interface HeldLabel {
  readonly shown: string;
  readonly shownSince: number;
  readonly pending?: { readonly label: string; readonly since: number };
}

/** A text stays at least this long, so that it can be read. */
const HOLD_MS = 1200;
/** A newer text must last this long before it counts. */
const SETTLE_MS = 700;

/** Takes a label in: one from a tool is news and shows at once, any other waits its turn. */
export function holdLabel(
  held: HeldLabel | undefined,
  label: string,
  fromTool: boolean,
  now: number,
): HeldLabel {
  if (!held) return { shown: label, shownSince: now };
  const { shown, shownSince, pending } = held;
  if (label === shown) return { shown, shownSince };
  if (fromTool) return { shown: label, shownSince: now };
  const next = {
    shown,
    shownSince,
    pending: pending?.label === label ? pending : { label, since: now },
  };
  return now >= dueAt(next) ? { shown: label, shownSince: now } : next;
}

/** When the waiting label takes over, if nothing else comes; never without one. */
export function dueAt({ shownSince, pending }: HeldLabel): number {
  return pending ? Math.max(pending.since + SETTLE_MS, shownSince + HOLD_MS) : Infinity;
}
