import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

const LONGEST = 80;

/** What a slide is about: its uppermost text, among those with large letters. */
export function slideCaptionOf({ shapes }: Pick<SlideScene, 'shapes'>): string {
  const found = shapes
    .flatMap((shape) => firstLineOf(shape) ?? [])
    .toSorted((one, other) => order(one.y, other.y) || order(one.x, other.x));
  const largest = Math.max(0, ...found.map(({ size }) => size));
  const { text = '' } = found.find(({ size }) => size >= largest / 2) ?? {};
  const letters = Array.from(text);
  return letters.length > LONGEST ? `${letters.slice(0, LONGEST - 1).join('')}…` : text;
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
