import type { Place, SceneShape } from '../../scene.ts';

/** Which part of a picture is drawn, and where. */
export interface PlacedPicture {
  from: Place;
  to: Place;
}

/** Nothing when no part of the picture is seen. */
export function placePicture(
  { width, height }: { width: number; height: number },
  box: Place,
  { fit, crop }: Pick<SceneShape, 'fit' | 'crop'>,
): PlacedPicture | undefined {
  const whole = { x: 0, y: 0, w: width, h: height };
  if (Math.min(width, height, box.w, box.h) <= 0) return undefined;
  if (crop) return cropped(whole, box, crop);
  if (fit === 'cover') {
    const scale = Math.max(box.w / width, box.h / height);
    return { from: centred(whole, box.w / scale, box.h / scale), to: box };
  }
  if (fit !== 'contain') return { from: whole, to: box };
  const scale = Math.min(box.w / width, box.h / height);
  return { from: whole, to: centred(box, width * scale, height * scale) };
}

const centred = ({ x, y, w, h }: Place, width: number, height: number): Place => ({
  x: x + (w - width) / 2,
  y: y + (h - height) / 2,
  w: width,
  h: height,
});

/** Shares below 0 leave room around the picture. */
function cropped(
  { w, h }: Place,
  box: Place,
  crop: NonNullable<SceneShape['crop']>,
): PlacedPicture | undefined {
  const across = croppedSide(crop.l / 100_000, crop.r / 100_000);
  const down = croppedSide(crop.t / 100_000, crop.b / 100_000);
  if (!across || !down) return undefined;
  return {
    from: { x: w * across.from, y: h * down.from, w: w * across.length, h: h * down.length },
    to: {
      x: box.x + box.w * across.start,
      y: box.y + box.h * down.start,
      w: box.w * across.share,
      h: box.h * down.share,
    },
  };
}

function croppedSide(before: number, after: number) {
  const seen = 1 - before - after;
  const from = Math.max(0, before);
  const length = 1 - Math.max(0, after) - from;
  if (seen <= 0 || length <= 0) return undefined;
  return { from, length, start: (from - before) / seen, share: length / seen };
}
