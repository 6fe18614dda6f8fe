import { isKeyFrame } from './keyFrames.ts';

/**
 * Runs an act on the next display frame, however often it is asked for until then; on the one after it
 * when the next has a key to answer.
 */
export function oncePerFrame(act: () => void) {
  let asked: number | undefined;
  let gaveWay = false;
  const run = () => {
    gaveWay = !gaveWay && isKeyFrame();
    asked = gaveWay ? requestAnimationFrame(run) : undefined;
    if (!gaveWay) act();
  };
  const cancel = () => {
    if (asked !== undefined) cancelAnimationFrame(asked);
    asked = undefined;
  };
  return {
    request() {
      if (asked !== undefined) return;
      if (typeof requestAnimationFrame === 'undefined') act();
      else asked = requestAnimationFrame(run);
    },
    runNow() {
      cancel();
      act();
    },
    cancel,
  };
}
