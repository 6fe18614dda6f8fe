import type { Alignment, Side } from './placePanel.ts';

/** The browser keeps a panel at its anchor, and on screen, by itself. */
export const supportsAnchors = () =>
  CSS.supports('position-anchor: --a') && CSS.supports('position-area: top');

/** The place of an anchored panel; none where `placePanel` computes it. */
export function anchorClasses(side: Side, align: Alignment): string {
  if (!supportsAnchors()) return '';
  return side === 'right' ? RIGHT : `${STACKED} ${AREA[side][align]}`;
}

const STACKED =
  'inset-auto m-0 [position-try-fallbacks:flip-block,flip-inline,flip-block_flip-inline]';

const AREA = {
  below: {
    left: 'mt-1.5 [position-area:bottom_span-right]',
    right: 'mt-1.5 [position-area:bottom_span-left]',
  },
  above: {
    left: 'mb-1.5 [position-area:top_span-right]',
    right: 'mb-1.5 [position-area:top_span-left]',
  },
};

const RIGHT =
  'inset-auto m-0 ml-1.5 [position-area:right_span-bottom] [position-try-fallbacks:flip-inline,flip-block,flip-block_flip-inline]';
