let context: AudioContext | undefined;

/**
 * Where all that a page sounds comes together. Nothing before somebody has touched the page: browsers keep it silent, and would
 * play later what came too early.
 */
export function audioOfPage(): AudioContext | undefined {
  if (context) return context;
  if (typeof AudioContext === 'undefined' || !navigator.userActivation.hasBeenActive)
    return undefined;
  return (context = new AudioContext());
}
