/** How wide the person wants what stands beside a conversation, on this device. */
const KEPT = 'dovrane.beside.width';
/** What both sides need at least, in pixels. */
export const LEAST_BESIDE = 360;

let chosen = $state(read());

function read(): number | null {
  try {
    return Number(localStorage.getItem(KEPT)) || null;
  } catch {
    // Browsers refuse it to some pages.
    return null;
  }
}

/** Half of the room, until the person chooses something else; null goes back to that. */
export function besideWidth(room: number): number {
  return Math.max(LEAST_BESIDE, Math.min(chosen ?? room / 2, room - LEAST_BESIDE));
}

export function chooseBesideWidth(width: number | null): void {
  chosen = width;
  try {
    if (width === null) localStorage.removeItem(KEPT);
    else localStorage.setItem(KEPT, String(width));
  } catch {
    // It then holds for this page.
  }
}
