import type { SceneRun, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

export type PlaceWords = Record<Exclude<NonNullable<SceneShape['awaits']>, 'question'>, string>;

interface Worded {
  scene: SlideScene;
  key: string;
}

const worded = new WeakMap<SlideScene, Worded>();

interface Told {
  /** Nothing for those who may not write there. */
  words: PlaceWords | undefined;
  /** The shape that the caret is in. */
  written: number | undefined;
  /** The ids of shapes over which a question lies, or something else to work with: it says itself what it asks. */
  covered: ReadonlySet<string>;
}

/** The scene with a word in each empty place, but for the one that the caret is in. */
export function withPlaceWords(scene: SlideScene, { words, written, covered }: Told): SlideScene {
  const isCovered = ({ id }: SceneShape) => covered.has(`${id}`);
  const awaitedBy = ({ awaits }: SceneShape) =>
    words && awaits && awaits !== 'question' ? words[awaits] : undefined;
  if (!scene.shapes.some((shape) => isCovered(shape) || awaitedBy(shape))) return scene;
  const key = JSON.stringify([written, words, [...covered]]);
  const known = worded.get(scene);
  // Text is set anew for every other list of shapes.
  if (known?.key === key) return known.scene;
  const shapes = scene.shapes.map((shape, order) => {
    if (isCovered(shape)) return { ...shape, paras: [] };
    const word = awaitedBy(shape);
    if (!word || order === written) return shape;
    const { awaits, paras: [[run] = []] = [] } = shape;
    const paras = [[{ ...run, ...LOOK, t: word }]];
    return { ...shape, ...(awaits === 'picture' && IN_MIDDLE), paras };
  });
  const answer = { ...scene, shapes };
  worded.set(scene, { scene: answer, key });
  return answer;
}

const IN_MIDDLE: Partial<SceneShape> = { pa: [1], anchor: 'middle' };

/** Seen on light slides and dark ones. */
const LOOK: Partial<SceneRun> = { c: '8a8a92' };
