/** Sheets that get narrower or wider leave in sight what stood at the upper edge of `host`. */
export function keepPlace(host: HTMLElement): () => void {
  let { clientWidth: width } = host;
  // Browsers keep whole elements in place, and would move it a second time.
  host.style.overflowAnchor = 'none';
  let place: { sheet: Element; part: number } | undefined;

  const remember = () => {
    const { top } = host.getBoundingClientRect();
    const sheets = Array.from(host.querySelectorAll('[data-sheet]'));
    const sheet = sheets.find((one) => one.getBoundingClientRect().bottom > top);
    if (!sheet || host.scrollTop === 0) {
      place = undefined;
      return;
    }
    const on = sheet.getBoundingClientRect();
    place = { sheet, part: (top - on.top) / on.height };
  };
  const observer = new ResizeObserver(() => {
    if (host.clientWidth === width) return;
    width = host.clientWidth;
    if (!place?.sheet.isConnected) return;
    const on = place.sheet.getBoundingClientRect();
    const { top } = host.getBoundingClientRect();
    host.scrollTop += on.top + place.part * on.height - top;
  });
  observer.observe(host);
  host.addEventListener('scroll', remember, { passive: true });
  return () => {
    observer.disconnect();
    host.removeEventListener('scroll', remember);
  };
}
