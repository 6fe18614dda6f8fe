import { loadSharp } from '../../common/sharp.ts';

/** Of 255, how far a colour of the ground may lie from its corners. */
const TOLERANCE = 32;
/** Of the edge, how much has to be ground. */
const SHARE = 0.6;
const CHANNELS = 4;

/** The same picture without the ground of one colour that reaches its edge; undefined when there is none. */
export async function clearGround(bytes: Uint8Array): Promise<Buffer | undefined> {
  const sharp = await loadSharp();
  const source = sharp(bytes).toColourspace('srgb').ensureAlpha().raw();
  const { data, info } = await source.toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const edge = edgeOf(width, height);
  const ground = data.subarray(0, 3);
  const colour = [...ground];
  const isGround = (pixel: number) =>
    colour.every((one, at) => Math.abs((data[pixel * CHANNELS + at] ?? 0) - one) <= TOLERANCE);
  const waiting = edge.filter(isGround);
  if (waiting.length < edge.length * SHARE) return undefined;
  const seen = new Uint8Array(width * height);
  for (const pixel of waiting) seen[pixel] = 1;
  for (let pixel = waiting.pop(); pixel !== undefined; pixel = waiting.pop()) {
    data[pixel * CHANNELS + 3] = 0;
    const x = pixel % width;
    const beside = [
      ...(x > 0 ? [pixel - 1] : []),
      ...(x < width - 1 ? [pixel + 1] : []),
      pixel - width,
      pixel + width,
    ];
    for (const next of beside) {
      if (next < 0 || next >= seen.length || seen[next] || !isGround(next)) continue;
      seen[next] = 1;
      waiting.push(next);
    }
  }
  const raw = { width, height, channels: CHANNELS } as const;
  return sharp(data, { raw }).png().toBuffer();
}

function edgeOf(width: number, height: number): number[] {
  const last = (height - 1) * width;
  return [
    ...Array.from({ length: width }, (_, x) => [x, last + x]).flat(),
    ...Array.from({ length: height }, (_, y) => [y * width, y * width + width - 1]).flat(),
  ];
}
