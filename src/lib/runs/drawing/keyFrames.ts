let keyed = false;

/**
 * Whether the frame that is being prepared answers a key. Whoever types must not wait for what an agent
 * writes meanwhile: that can be drawn a frame later.
 */
export function isKeyFrame(): boolean {
  return keyed;
}

function note(): void {
  if (keyed) return;
  keyed = true;
  // A timer that is set in a frame runs once that has been drawn.
  requestAnimationFrame(() => setTimeout(() => (keyed = false)));
}

if (typeof document !== 'undefined') document.addEventListener('keydown', note, { capture: true });
