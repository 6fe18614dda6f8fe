/** Where the controls of a block stand, from the corner of their layer. */
export interface GutterPlace {
  top: number;
  bottom: number;
  /** The edges of the text. */
  start: number;
  end: number;
  /** There is no room for them beside it. */
  isNarrow: boolean;
}

/** What two controls take before a block, and three behind it. */
const [BEFORE, BEHIND] = [60, 88];

export function gutterPlace(block: Element, layer: Element): GutterPlace {
  const origin = layer.getBoundingClientRect();
  const { top, bottom } = block.getBoundingClientRect();
  const text = (block.parentElement ?? block).getBoundingClientRect();
  const page = scrollerOf(layer).getBoundingClientRect();
  return {
    top: top - origin.top,
    bottom: bottom - origin.top,
    start: text.left - origin.left,
    end: text.right - origin.left,
    isNarrow: text.left - page.left < BEFORE || page.right - text.right < BEHIND,
  };
}

/** What lies beyond its edges is cut off. */
function scrollerOf(element: Element): Element {
  for (let around = element.parentElement; around; around = around.parentElement) {
    if (/auto|scroll|hidden|clip/.test(getComputedStyle(around).overflowX)) return around;
  }
  return document.documentElement;
}
