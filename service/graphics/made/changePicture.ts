import type { Sharp } from 'sharp';
import { refuse } from '../../common/refusal.ts';
import { loadSharp } from '../../common/sharp.ts';
import { clearGround } from './clearGround.ts';
import type { MadePicture } from '../pictureServer.ts';
import { readChanges, type Change } from './readChanges.ts';

const REFUSED = refuse(
  422,
  'Without a picture server, a picture can be made grey, sepia, lighter, darker, softer, sharper, mirrored, turned, warmer, colder or negative, and freed from a plain ground. With “--images ADDRESS” the service asks one, which can do anything.',
  { reason: 'examples_cannot_change' },
);

const SEPIA = [
  [0.393, 0.769, 0.189],
  [0.349, 0.686, 0.168],
  [0.272, 0.534, 0.131],
] satisfies Matrix;
type Matrix = [[number, number, number], [number, number, number], [number, number, number]];
const tinted = (red: number, blue: number): Matrix => [
  [red, 0, 0],
  [0, 1, 0],
  [0, 0, blue],
];

const CHANGES: Readonly<Record<Exclude<Change, 'freed'>, (picture: Sharp, side: number) => Sharp>> =
  {
    grey: (picture) => picture.grayscale(),
    sepia: (picture) => picture.recomb(SEPIA),
    lighter: (picture) => picture.modulate({ brightness: 1.25 }),
    darker: (picture) => picture.modulate({ brightness: 0.75 }),
    softer: (picture, side) => picture.blur(Math.max(1, side / 200)),
    sharper: (picture) => picture.sharpen({ sigma: 1.5 }),
    warmer: (picture) => picture.recomb(tinted(1.12, 0.85)),
    colder: (picture) => picture.recomb(tinted(0.87, 1.12)),
    negative: (picture) => picture.negate({ alpha: false }),
    mirrored: (picture) => picture.flop(),
    upsideDown: (picture) => picture.flip(),
    half: (picture) => picture.rotate(180),
    right: (picture) => picture.rotate(90),
    left: (picture) => picture.rotate(-90),
  };

/** Changes a picture in ways that need nobody who sees what it shows. */
export async function changePicture(
  prompt: string,
  sources: readonly Uint8Array[],
): Promise<MadePicture> {
  const [source, ...references] = sources;
  const changes = readChanges(prompt);
  if (!source || references.length > 0 || !changes?.length) return REFUSED;
  const sharp = await loadSharp();
  const { width, height } = await sharp(source).metadata();
  let bytes = source;
  for (const change of changes) {
    if (change === 'freed') {
      const freed = await clearGround(bytes);
      if (freed) return { ok: true, bytes: freed };
      return refuse(422, 'This picture has no plain ground.', { reason: 'no_plain_ground' });
    }
    const picture = sharp(bytes).toColourspace('srgb');
    bytes = await CHANGES[change](picture, Math.max(width, height)).png().toBuffer();
  }
  // One that was turned stands in the room that it had.
  const background = { r: 0, g: 0, b: 0, alpha: 0 };
  const room = { width, height, fit: 'contain' as const, background };
  return { ok: true, bytes: await sharp(bytes).resize(room).png().toBuffer() };
}
