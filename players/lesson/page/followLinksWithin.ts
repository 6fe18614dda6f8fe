/**
 * Links to a place on the same page. One that was handed to its frame as text has the address of the page around it, and they
 * would lead there.
 */
export function followLinksWithin(page: Document): void {
  if (!page.URL.startsWith('about:srcdoc')) return;
  page.addEventListener('click', (event) => {
    const link = event.target instanceof Element ? event.target.closest('a[href^="#"]') : null;
    if (!link) return;
    event.preventDefault();
    const place = page.getElementById(link.getAttribute('href')?.slice(1) ?? '');
    place?.scrollIntoView();
    place?.focus({ preventScroll: true });
  });
}
