/** The name of the frame is all that a page without an origin finds again after it has loaded anew. */
const NAME = /^scrolled (\d+) (\d+)$/;

export function loadAnew(): void {
  window.name = `scrolled ${Math.round(scrollX)} ${Math.round(scrollY)}`;
  location.reload();
}

/** Once the page is there, it stands where it was. */
export function standAsBefore(): void {
  const [, x, y] = NAME.exec(window.name) ?? [];
  if (x === undefined || y === undefined) return;
  window.name = '';
  addEventListener('load', () =>
    scrollTo({ left: Number(x), top: Number(y), behavior: 'instant' }),
  );
}
