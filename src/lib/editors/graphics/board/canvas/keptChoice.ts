/** Whether the person writes in drawings themselves, on this device. */
const KEPT = 'dovrane.graphics.inPlace';

export function writesInPlace(): boolean {
  try {
    return localStorage.getItem(KEPT) !== null;
  } catch {
    // Browsers refuse it to some pages.
    return false;
  }
}

export function keepInPlace(isChosen: boolean): void {
  try {
    if (isChosen) localStorage.setItem(KEPT, 'yes');
    else localStorage.removeItem(KEPT);
  } catch {
    // It then holds for this page.
  }
}
