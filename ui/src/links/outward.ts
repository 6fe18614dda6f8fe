import { withoutControls } from './withoutControls.ts';

interface LinkTarget {
  target?: string | undefined;
  rel?: string | undefined;
}

/** The `target` and `rel` of a link: one that leaves the product opens apart and learns nothing of us. */
export function outward(href: unknown, { target, rel }: LinkTarget = {}): LinkTarget {
  if (!leavesTheProduct(href)) return { target, rel };
  const kept = (rel ?? '')
    .split(/\s+/)
    .filter((token) => token !== '' && !OPENER_TOKENS.has(token.toLowerCase()));
  return { target: target || '_blank', rel: [...kept, 'noopener', 'noreferrer'].join(' ') };
}

/** Whether an address names a host of its own, so that following it leaves the product. */
export function leavesTheProduct(href: unknown): boolean {
  // Browsers read a backslash as a slash.
  return typeof href === 'string' && NAMES_A_HOST.test(withoutControls(href).trim());
}

const NAMES_A_HOST = /^(?:[a-z][a-z\d+.-]*:)?[/\\]{2}/i;
const OPENER_TOKENS = new Set(['noopener', 'noreferrer', 'opener']);
