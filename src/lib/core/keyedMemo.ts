/** A key that stays the same for as long as what it was made for does. */
export interface KeyedMemo {
  key: string;
  /** What the key stands for, as a text. */
  values: string;
}

/** Keeps the key of the same values, and makes a new one for others: an idempotency key. */
export function keyedMemo(
  previous: KeyedMemo | null,
  values: string,
  makeKey: () => string,
): KeyedMemo {
  return previous?.values === values ? previous : { key: makeKey(), values };
}
