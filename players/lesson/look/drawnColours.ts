/** The colours of a theme, for what is drawn by code instead of styles. */
export type DrawnColours = Record<
  | 'primary'
  | 'accent'
  | 'secondary'
  | 'info'
  | 'success'
  | 'warning'
  | 'error'
  | 'surface'
  | 'text'
  | 'quiet',
  string
>;

/** Hands over the colours that hold around an element, and again when its theme changes. */
export function followColours(element: Element, use: (colours: DrawnColours) => void): () => void {
  let last = '';
  let isOver = false;
  const look = () => {
    const colours = coloursAround(element);
    const told = JSON.stringify(colours);
    if (!colours || told === last) return;
    last = told;
    use(colours);
  };
  const observer = new MutationObserver(look);
  look();
  // On a page that is just drawn, blocks are there before the theme around them.
  queueMicrotask(() => {
    const themed = isOver ? null : element.closest('[data-dv-theme]');
    if (!themed) return;
    observer.observe(themed, { attributeFilter: ['style'] });
    look();
  });
  return () => {
    isOver = true;
    observer.disconnect();
  };
}

function coloursAround(element: Element): DrawnColours | undefined {
  const style = getComputedStyle(element);
  const read = (name: string) => style.getPropertyValue(`--dv-old-${name}`).trim();
  if (!read('surface')) return undefined;
  return {
    primary: read('primary'),
    accent: read('accent'),
    secondary: read('secondary'),
    info: read('info'),
    success: read('success'),
    warning: read('warning'),
    error: read('error'),
    surface: read('surface'),
    text: read('text'),
    quiet: read('text-secondary'),
  };
}

/**
 * How far two colours have to be apart, at most 442, for somebody to tell them from each other. Themes of few colours have to
 * make do with less.
 */
const APART = [70, 45];

/** Colours for things beside each other: those of the theme that can be told apart, on its ground too. */
export function coloursBeside(colours: DrawnColours, count: number): string[] {
  const { primary, accent, secondary, info, success, warning, error, surface, text } = colours;
  const own = [primary, accent, info, warning, success, secondary, error];
  const shades = [text, surface].flatMap((other) => own.map((one) => mixed(one, other, 0.55)));
  const chosen: string[] = [];
  for (const least of APART) {
    for (const one of [...own, ...shades]) {
      if ([surface, ...chosen].every((other) => distance(one, other) >= least)) chosen.push(one);
    }
  }
  return Array.from({ length: count }, (_, at) => chosen[at % chosen.length] ?? text);
}

/** As styles mix them. Both are "#rrggbb"; the share is that of the first. */
export function mixed(one: string, other: string, share: number): string {
  const back = parts(other);
  const parted = parts(one).map((part, at) => part * share + (back[at] ?? 0) * (1 - share));
  return `#${parted.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`;
}

function distance(one: string, other: string): number {
  const to = parts(other);
  return Math.hypot(...parts(one).map((part, at) => part - (to[at] ?? 0)));
}

const parts = (colour: string): number[] =>
  [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16) || 0);
