import type { SceneShape, SlideScene } from '../scene.ts';

/** The names of the pictures that a slide shows, those of its master too, each once. */
export function sceneImageRefs({ bgimg, shapes, backdrop = [] }: SlideScene): string[] {
  const named = ({ img, tilefill, imgfill, drawn = [] }: SceneShape): (string | undefined)[] => [
    img,
    tilefill?.img,
    imgfill?.img,
    ...drawn.flatMap(named),
  ];
  const names = [bgimg, ...shapes.flatMap(named), ...backdrop.flatMap(named)];
  return [...new Set(names.filter((name) => name !== undefined).filter(Boolean))];
}
