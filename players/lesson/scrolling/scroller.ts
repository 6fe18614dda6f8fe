/** What scrolls around a part of a player: the nearest ancestor that can, else the page. */
export function scrollerOf(within: Element): Element {
  for (let one = within.parentElement; one && one !== document.body; one = one.parentElement)
    if (/auto|scroll/.test(getComputedStyle(one).overflowY)) return one;
  return document.scrollingElement ?? document.documentElement;
}

export const isPage = (scroller: Element): boolean =>
  scroller === (document.scrollingElement ?? document.documentElement);

/** The scrolling of the page is told to the window. */
export const heardAt = (scroller: Element): Window | Element =>
  isPage(scroller) ? window : scroller;

export interface Area {
  /** Where its upper edge stands on the screen. */
  top: number;
  height: number;
  /** How far it was scrolled, and how far it still can be. */
  scrolled: number;
  rest: number;
}

export function areaOf(scroller: Element): Area {
  const { clientHeight: height, scrollTop: scrolled, scrollHeight } = scroller;
  const top = isPage(scroller) ? 0 : scroller.getBoundingClientRect().top;
  return { top, height, scrolled, rest: Math.max(0, scrollHeight - height - scrolled) };
}
