/** Below 14 twentieths of its size, a text is scrolled and not made smaller. */
const [SMALLEST, WHOLE] = [14, 20];

/** Makes what stands in a box smaller until all of it is seen. Each size that is tried costs a layout. */
export function fitText(box: HTMLElement): void {
  const fits = (size: number) => {
    box.style.setProperty('--ib-fit', `${size / WHOLE}`);
    return box.scrollHeight <= box.clientHeight + 1;
  };
  if (fits(WHOLE) || !fits(SMALLEST)) return;
  let [known, tooLarge] = [SMALLEST, WHOLE];
  while (tooLarge - known > 1) {
    const middle = Math.floor((known + tooLarge) / 2);
    if (fits(middle)) known = middle;
    else tooLarge = middle;
  }
  fits(known);
}
