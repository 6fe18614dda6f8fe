import type { SceneShape, SlideScene } from '../scene.ts';

const LONGEST = 80;

/** What a slide is about: its uppermost text, among those with large letters. */
export function slideCaptionOf({ shapes }: Pick<SlideScene, 'shapes'>): string {
  const letters = Array.from(captionIn(shapes)?.text ?? '');
  return letters.length > LONGEST ? `${letters.slice(0, LONGEST - 1).join('')}…` : letters.join('');
}

/** The place of the shape that says so. */
export const captionedShape = (shapes: readonly SceneShape[]): number | undefined =>
  captionIn(shapes)?.at;

function captionIn(shapes: readonly SceneShape[]) {
  const found = shapes
    .flatMap((shape, at) => {
      const line = firstLineOf(shape);
      return line ? { ...line, at } : [];
    })
    .toSorted((one, other) => order(one.y, other.y) || order(one.x, other.x));
  const largest = Math.max(0, ...found.map(({ size }) => size));
  return found.find(({ size }) => size >= largest / 2);
}

/** Also between two that stand nowhere. */
const order = (one: number, other: number) => (one === other ? 0 : one - other);

function firstLineOf({ x = Infinity, y = Infinity, paras = [] }: SceneShape) {
  for (const runs of paras) {
    const text = runs
      .map(({ t }) => t)
      .join('')
      .replaceAll('\v', ' ')
      .trim();
    if (text !== '') return { text, x, y, size: Math.max(0, ...runs.map(({ sz = 0 }) => sz)) };
  }
  return undefined;
}
