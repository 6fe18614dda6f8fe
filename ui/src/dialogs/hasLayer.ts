import { topDialog } from './openDialogs.svelte.ts';

/** Tips and notices float as well, but take no keys. */
const POPOVERS = ':popover-open:is([popover="auto"], [popover=""], [role="menu"])';

/** Whether a dialog or a menu lies over the page: Escape closes it before anything of the page itself. */
export function hasLayer(): boolean {
  return topDialog() !== undefined || document.querySelector(POPOVERS) !== null;
}
