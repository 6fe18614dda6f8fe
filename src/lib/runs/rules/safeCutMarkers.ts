import { HIDDEN_MARKER_PREFIX } from './hiddenMarkers.ts';

/** What an agent writes between these tags is meant for the runtime, and no reader sees it. */
export const ASIDE = { opening: '<aside-note>', closing: '</aside-note>' };

/** None of these is shown half-written. */
export const SAFE_CUT_MARKERS: readonly string[] = [
  HIDDEN_MARKER_PREFIX,
  ASIDE.opening,
  ASIDE.closing,
];

/** Markup that would jump when its end arrives: a link without its address, and a tag. */
export const OPEN_CONSTRUCTS: readonly RegExp[] = [
  /!?\[[^\]\n]{0,300}(?:\](?:\([^)\n]{0,2000})?)?$/,
  /<\/?[a-z][^<>\n]{0,300}$/i,
];
