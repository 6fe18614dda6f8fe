import { goto } from '$app/navigation';
import { page } from '$app/state';
import { hrefWith } from '@dovrane/ui/address/query.ts';

/** The slide that an address names, from 0. People count from 1. */
export function slideIn(url: { searchParams: Pick<URLSearchParams, 'get'> }): number | undefined {
  const slide = Number(url.searchParams.get('slide'));
  return Number.isInteger(slide) && slide > 0 ? slide - 1 : undefined;
}

/** The address of the same page with another slide; the first one needs no name. */
export const slideHref = (url: URL, slide: number): string =>
  hrefWith(url, { slide: slide > 0 ? String(slide + 1) : undefined });

/** Keeps the slide in the address, so that a reload shows it again. */
export function slideKeeper(asked: number | undefined): (slide: number, count: number) => void {
  let isReached = asked === undefined;
  return (slide, count) => {
    // A deck begins with its first slide, also on its way to the one that was asked for.
    isReached ||= slide === asked || (count > 0 && (asked ?? 0) >= count);
    const href = slideHref(new URL(location.href), slide);
    if (!isReached || count === 0 || href === location.pathname + location.search) return;
    void goto(href, { state: page.state, shallow: true, replace: true });
  };
}
