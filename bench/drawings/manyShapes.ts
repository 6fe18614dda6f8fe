import type { Page } from 'playwright';
import sharp from 'sharp';
import { median } from '../figures.ts';

/** How long the frames of a movement are counted. */
export const STEPS = 60;

/** A stored drawing with these shapes. */
export async function makeDrawing({ request }: Page, shapes: readonly object[]): Promise<string> {
  const data = { kind: 'dvg', title: 'Many' };
  const made = await request.post('/v1/library-artifacts', { data, failOnStatusCode: true });
  const { id }: { id: string } = await made.json();
  const address = `/v1/library-artifacts/${id}`;
  const begun = await request.get(`${address}/asset/canvas.json`);
  const scene: object = await begun.json();
  const canvasJson = JSON.stringify({ ...scene, shapes });
  await request.put(`${address}/canvas`, {
    data: { canvasJson },
    headers: { 'If-Match': begun.headers()['etag'] ?? '' },
    failOnStatusCode: true,
  });
  return id;
}

/** Of many looks, side by side. */
export const manyShapes = (length: number) => Array.from({ length }, (_, at) => shapeAt(at));

function shapeAt(at: number) {
  const [x, y] = [(at % 100) * 12, Math.floor(at / 100) * 16];
  const fill = `hsl(${at % 360} 60% 60%)`;
  const look = { id: `s${at}`, fill, stroke: '#333333', strokeWidth: 1 };
  const kinds = [
    { kind: 'rect', x, y, w: 10, h: 12, rotation: at % 40 },
    { kind: 'ellipse', cx: x + 5, cy: y + 6, rx: 5, ry: 6 },
    { kind: 'path', d: 'M0 0C0 8 10 8 10 0Z', bbox: { x: 0, y: 0, w: 10, h: 6 }, tx: x, ty: y },
    { kind: 'line', x1: x, y1: y, x2: x + 9, y2: y + 9 },
    { kind: 'text', x, y: y + 10, text: 'Ab', fontSize: 9, fontFamily: 'Inter' },
  ];
  return { ...look, ...kinds[at % kinds.length] };
}

/** The median time from one frame to the next while something goes on. */
export async function framesOf(page: Page, act: (step: number) => Promise<void>): Promise<number> {
  const times = await page.evaluateHandle(() => {
    const all: number[] = [];
    let last = performance.now();
    const note = (now: number) => {
      all.push(now - last);
      last = now;
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    return all;
  });
  for (let step = 0; step < STEPS; step += 1) {
    await act(step);
    await page.waitForTimeout(16);
  }
  return median(await times.evaluate((all) => all.slice(2)));
}

/** How many pixels of two pictures differ by more than a shade, in percent. */
export async function differenceOf(
  first: string | Buffer,
  second: string | Buffer,
  { width, height }: { width: number; height: number },
): Promise<number> {
  const pixels = (picture: string | Buffer) =>
    sharp(picture)
      .resize(Math.round(width), Math.round(height), { fit: 'fill' })
      .flatten()
      .greyscale()
      .raw()
      .toBuffer();
  const [one, other] = await Promise.all([pixels(first), pixels(second)]);
  const different = one.filter((shade, at) => Math.abs(shade - (other[at] ?? 0)) > 16);
  return (100 * different.length) / one.length;
}
