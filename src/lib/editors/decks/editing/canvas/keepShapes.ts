import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

const written = new WeakMap<SceneShape, string>();

function textOf(shape: SceneShape): string {
  const known = written.get(shape);
  if (known !== undefined) return known;
  const text = JSON.stringify(shape);
  written.set(shape, text);
  return text;
}

/** Shapes that are as they were stay the same records: whoever draws them has measured their text already. */
export function keepShapes(scene: SlideScene, before: SlideScene | undefined): SlideScene {
  if (!before) return scene;
  const keep = (shapes: SceneShape[], old: readonly SceneShape[]) => {
    const known = new Map(old.map((shape) => [textOf(shape), shape]));
    return shapes.map((shape) => known.get(textOf(shape)) ?? shape);
  };
  const shapes = keep(scene.shapes, before.shapes);
  if (!scene.backdrop) return { ...scene, shapes };
  const backdrop = keep(scene.backdrop, before.backdrop ?? []);
  const isSame = backdrop.every((shape, order) => shape === before.backdrop?.[order]);
  return { ...scene, shapes, backdrop: isSame && before.backdrop ? before.backdrop : backdrop };
}
