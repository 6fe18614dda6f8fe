let count = 0;

/** Style sheets are exchanged: the old one stays until the new one is there. False when the page loads them in another way. */
export function renewStyles(root: string, paths: readonly string[]): boolean {
  if (paths.length === 0) return true;
  count += 1;
  const sheets = [...document.querySelectorAll<HTMLLinkElement>('link[rel~="stylesheet" i]')];
  const own = sheets.filter(({ href }) => URL.parse(href)?.pathname.startsWith(root));
  const named = new Set(paths.map((path) => root + path));
  const changed = own.filter(({ href }) => named.has(decodeURI(new URL(href).pathname)));
  // One that is not linked itself belongs to one that is.
  for (const link of changed.length === named.size ? changed : own) {
    const address = new URL(link.href);
    address.searchParams.set('renewed', String(count));
    link.href = address.href;
  }
  return own.length > 0;
}
