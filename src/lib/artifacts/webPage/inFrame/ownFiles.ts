/** Scripts, too, name files of the page from its root. */
export function readOwnFiles(root: string): void {
  const inFolder = (address: string) =>
    /^\/(?!\/)/.test(address) && !address.startsWith(root) ? root + address.slice(1) : address;

  const { fetch } = window;
  window.fetch = (asked, options) =>
    fetch(typeof asked === 'string' ? inFolder(asked) : asked, options);

  // A picture that a script has made.
  addEventListener(
    'error',
    ({ target }) => {
      const address = target instanceof HTMLImageElement ? target.getAttribute('src') : null;
      if (!(target instanceof HTMLImageElement) || address === null) return;
      if (inFolder(address) !== address) target.src = inFolder(address);
    },
    true,
  );
}
