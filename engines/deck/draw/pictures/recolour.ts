import type { Colour, Recolouring } from '../../scene.ts';
import { hiddenCanvas, type Picture } from '../canvas.ts';
import { luminance } from '../colours.ts';

/** Changes pixels of red, green, blue and opacity, one recolouring after the other. */
export function recolourPixels(pixels: Uint8ClampedArray, changes: readonly Recolouring[]): void {
  for (let at = 0; at < pixels.length; at += 4) {
    for (const change of changes) {
      const colour: Colour = [pixels[at] ?? 0, pixels[at + 1] ?? 0, pixels[at + 2] ?? 0];
      const [red, green, blue, alpha] = recoloured(colour, pixels[at + 3] ?? 0, change);
      pixels[at] = red;
      pixels[at + 1] = green;
      pixels[at + 2] = blue;
      pixels[at + 3] = alpha;
    }
  }
}

type Pixel = [...Colour, alpha: number];

function recoloured(colour: Colour, alpha: number, change: Recolouring): Pixel {
  const light = luminance(colour);
  const grey = (value: number): Pixel => [value, value, value, alpha];
  switch (change.k) {
    case 'gray':
      return grey(Math.round(light * 255));
    case 'bi':
      return grey(light * 100_000 >= change.t ? 255 : 0);
    case 'duo': {
      const [dark, bright] = change.c;
      const mixed = (order: 0 | 1 | 2) =>
        Math.round(dark[order] + (bright[order] - dark[order]) * light);
      return [mixed(0), mixed(1), mixed(2), alpha];
    }
    case 'chg': {
      const isMeant = change.from.every((value, order) => value === colour[order]);
      if (!isMeant || (change.ua !== 0 && alpha < 255)) return [...colour, alpha];
      return [...change.to, Math.round((255 * (change.ta ?? 100_000)) / 100_000)];
    }
  }
}

/** Held as long as their pictures. */
const known = new WeakMap<Picture, Map<string, Picture>>();

export function recolouredPicture(
  picture: Picture,
  changes: readonly Recolouring[] | undefined,
): Picture {
  if (!changes?.length) return picture;
  const made = known.get(picture) ?? new Map<string, Picture>();
  known.set(picture, made);
  const key = JSON.stringify(changes);
  const found = made.get(key);
  if (found) return found;
  const { width, height } = picture;
  const hidden = hiddenCanvas(width, height);
  if (!hidden) return picture;
  hidden.context.drawImage(picture, 0, 0);
  const image = hidden.context.getImageData(0, 0, width, height);
  recolourPixels(image.data, changes);
  hidden.context.putImageData(image, 0, 0);
  made.set(key, hidden.canvas);
  return hidden.canvas;
}
