import type { SceneRun, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

export type PlaceWords = Record<NonNullable<SceneShape['awaits']>, string>;

interface Worded {
  scene: SlideScene;
  key: string;
}

const worded = new WeakMap<SlideScene, Worded>();

/** The scene with a word in each empty place, but for the one that the caret is in. */
export function withPlaceWords(
  scene: SlideScene,
  words: PlaceWords | undefined,
  written: number | undefined,
): SlideScene {
  if (!words || !scene.shapes.some(({ awaits }) => awaits)) return scene;
  const key = [written, ...Object.values(words)].join('|');
  const known = worded.get(scene);
  // Text is set anew for every other list of shapes.
  if (known?.key === key) return known.scene;
  const shapes = scene.shapes.map((shape, order) => {
    const { awaits, paras: [[run] = []] = [] } = shape;
    if (!awaits || order === written) return shape;
    const paras = [[{ ...run, ...LOOK, t: words[awaits] }]];
    return { ...shape, ...(awaits === 'picture' && IN_MIDDLE), paras };
  });
  const answer = { ...scene, shapes };
  worded.set(scene, { scene: answer, key });
  return answer;
}

const IN_MIDDLE: Partial<SceneShape> = { pa: [1], anchor: 'middle' };

/** Seen on light slides and dark ones. */
const LOOK: Partial<SceneRun> = { c: '8a8a92' };
