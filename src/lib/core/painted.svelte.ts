import { whenIdle } from './whenIdle.ts';

/** On a slow device, drawing the page takes longer than a second, and what waits for its paint is not to hold it back. */
const LONGEST_WAIT_MS = 2000;

let painted = $state(false);
let isAsked = false;

/**
 * Whether the page has been painted since a component first asked. What nobody sees or reaches before, such as the menus
 * of rows, waits for that; whoever asked is drawn anew then.
 */
export function isPainted(): boolean {
  if (!isAsked) whenIdle(() => (painted = true), LONGEST_WAIT_MS);
  isAsked = true;
  return painted;
}
