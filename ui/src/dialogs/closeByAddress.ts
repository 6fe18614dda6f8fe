import type { UiKit } from '../kit/kit.ts';

/**
 * The close act of a dialog whose state may live in the address. `stay` is called when the navigation was refused, for
 * example to keep what is not saved.
 */
export function closeByAddress(
  closeHref: () => string | undefined,
  close: () => void,
  kit: () => UiKit | undefined,
  stay: () => void = () => {},
): () => void {
  let leadsTo: string | undefined;

  return () => {
    close();
    const href = closeHref();
    const host = href === undefined ? undefined : kit();
    if (href === undefined || !host) return;
    const { href: here } = host.page.url;
    const there = new URL(href, here).href;
    if (there === here || there === leadsTo) return;
    leadsTo = there;
    void host.goto(there, { keepFocus: true, noScroll: true }).finally(() => {
      leadsTo = undefined;
      if (!host.navigating && host.page.url.href === here) stay();
    });
  };
}
