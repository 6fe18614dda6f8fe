/** Below this share of its size, a text is scrolled and not made smaller. */
const SMALLEST = 0.7;
const STEP = 0.05;

/** Makes what stands in a box smaller until all of it is seen. */
export function fitText(box: HTMLElement): void {
  for (let share = 1; share >= SMALLEST - 0.001; share -= STEP) {
    box.style.setProperty('--ib-fit', share.toFixed(2));
    if (box.scrollHeight <= box.clientHeight + 1) return;
  }
}
