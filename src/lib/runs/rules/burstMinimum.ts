/** Fewer steps are quicker to read than to unfold. */
export const BURST_MINIMUM = 3;
