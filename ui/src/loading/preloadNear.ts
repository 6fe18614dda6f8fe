/** How far below the visible area something counts as near. */
const MARGIN = '0px 0px 320px 0px';

/**
 * Loads where a GET form leads, once, as the person scrolls near it. Whoever saves data is spared; a failure is no loss,
 * since the form still works.
 */
export function preloadNear(form: HTMLFormElement, preload: (address: string) => Promise<unknown>) {
  if (savesData()) return undefined;
  const watch = new IntersectionObserver(
    (entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      watch.disconnect();
      preload(addressOf(form)).catch(() => {});
    },
    { rootMargin: MARGIN },
  );
  watch.observe(form);
  return () => watch.disconnect();
}

/** The address that the form will ask for, written as the browser writes it. */
function addressOf(form: HTMLFormElement): string {
  const address = new URL(form.action);
  const texts = [...new FormData(form)].filter((field): field is [string, string] =>
    field.every((part) => typeof part === 'string'),
  );
  address.search = new URLSearchParams(texts).toString();
  return address.href;
}

function savesData(): boolean {
  const connection: unknown = 'connection' in navigator ? navigator.connection : undefined;
  const asked =
    typeof connection === 'object' &&
    connection !== null &&
    'saveData' in connection &&
    connection.saveData === true;
  return asked || matchMedia('(prefers-reduced-data: reduce)').matches;
}
