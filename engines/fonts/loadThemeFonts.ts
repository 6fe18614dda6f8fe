/** The build says who lends fonts; without a word it is the service that the page came from. */
declare const __FONT_SERVICE__: string;
const service = typeof __FONT_SERVICE__ === 'undefined' ? '' : __FONT_SERVICE__;

/** What each document has asked for, and does not ask for again. */
const asked = new WeakMap<Document, Set<string>>();

/** Lends a page the fonts that a theme names, but for those that it has. */
export function loadThemeFonts(
  families: readonly string[],
  page: Document | undefined = globalThis.document,
): void {
  // An export brings its own.
  if (!page || page.querySelector('link[href$="assets/fonts.css"]')) return;
  const before = asked.get(page) ?? new Set();
  asked.set(page, before);
  const there = new Set(
    [...page.fonts].map(({ family }) => nameOf(family.replaceAll(/["']/g, ''))),
  );
  const wanted = new Set(families).difference(before);
  for (const family of wanted) {
    if (!family || family === 'monospace' || there.has(nameOf(family))) wanted.delete(family);
  }
  if (wanted.size === 0) return;
  const link = page.createElement('link');
  link.rel = 'stylesheet';
  link.href = `${service}/css2?${[...wanted].map(parameterOf).join('&')}&display=swap`;
  page.head.append(link);
  for (const family of wanted) before.add(family);
}

const nameOf = (family: string) => family.trim().toLowerCase();

const UPRIGHT_AND_ITALIC = [0, 1]
  .flatMap((italic) => [300, 400, 500, 600, 700, 800].map((weight) => `${italic},${weight}`))
  .join(';');
/** Its letters are drawn anew for each size. */
const FRAUNCES = 'ital,opsz,wght@0,9..144,300..800;1,9..144,300..800';

function parameterOf(family: string): string {
  const axes = family === 'Fraunces' ? FRAUNCES : `ital,wght@${UPRIGHT_AND_ITALIC}`;
  return `family=${encodeURIComponent(family).replaceAll('%20', '+')}:${axes}`;
}
