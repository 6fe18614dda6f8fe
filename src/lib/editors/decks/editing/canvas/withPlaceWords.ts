import type { SceneRun, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

type PlaceWords = Record<NonNullable<SceneShape['awaits']>, string>;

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
  const key = [written, words.title, words.text].join('|');
  const known = worded.get(scene);
  // Text is set anew for every other list of shapes.
  if (known?.key === key) return known.scene;
  const shapes = scene.shapes.map((shape, order) => {
    const { awaits, paras: [[run] = []] = [] } = shape;
    return awaits && run && order !== written
      ? { ...shape, paras: [[{ ...run, ...LOOK, t: words[awaits] }]] }
      : shape;
  });
  const answer = { ...scene, shapes };
  worded.set(scene, { scene: answer, key });
  return answer;
}

/** Seen on light slides and dark ones. */
const LOOK: Partial<SceneRun> = { c: '8a8a92' };
