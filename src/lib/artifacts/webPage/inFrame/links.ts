/** Links within the page lead on in the frame, and all others to a new tab. */
export function followLinks(root: string): void {
  addEventListener('click', (event) => {
    const link = event.target instanceof Element ? event.target.closest('a[href]') : null;
    if (!(link instanceof HTMLAnchorElement) || event.defaultPrevented || event.button !== 0)
      return;
    if (!/^https?:$/.test(link.protocol) || link.isContentEditable) return;
    const isOurs = link.host === location.host;
    if (isOurs && link.pathname.startsWith(root)) return;
    event.preventDefault();
    // "/about.html" means the page of that name, wherever the frame has it.
    if (isOurs)
      location.assign(location.origin + root + link.pathname.slice(1) + link.search + link.hash);
    else window.open(link.href, '_blank', 'noopener');
  });
}
