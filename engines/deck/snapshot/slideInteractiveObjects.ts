import * as v from 'valibot';
import type { Place, SlideScene } from '../scene.ts';
import { listIn } from './readJson.ts';

/** Something on a slide that asks, shows or does something, at the place of the shape that carries it. */
export interface SlideBlock extends Place {
  id: string;
  link: string;
  kind: string;
  question: string;
  multiple: boolean;
  shuffle: boolean;
  sampleN: number;
  allowRetry: boolean;
  maxAttempts: number;
  points: number;
  options: { text: string; correct: boolean; feedback: string }[];
  label: string;
  gauge: BlockGauge | null;
  accent: string;
  /** As the deck has it. */
  data: unknown;
}

export interface BlockGauge {
  style: string;
  max: number;
  value: number;
  showValue: boolean;
  bindVar: string;
}

const text = v.fallback(v.string(), '');
const number = v.fallback(v.number(), 0);
const flag = v.fallback(v.pipe(v.unknown(), v.transform(Boolean)), false);

const OBJECT = v.looseObject({
  id: v.pipe(v.union([v.string(), v.number()]), v.transform(String)),
  link: v.pipe(v.union([v.string(), v.number()]), v.transform(String)),
  kind: text,
  question: text,
  statement: text,
  multiple: flag,
  shuffle: flag,
  sampleN: number,
  allowRetry: flag,
  maxAttempts: number,
  points: number,
  options: v.fallback(v.array(v.object({ text, correct: flag, feedback: text })), []),
  correct: v.optional(v.unknown()),
  trueFeedback: text,
  falseFeedback: text,
  label: text,
  text,
  content: text,
  accent: text,
  style: text,
  max: number,
  value: number,
  showValue: v.optional(v.unknown()),
  bindVar: text,
});
type Stored = v.InferOutput<typeof OBJECT>;

/** The blocks of a slide, out of the list of the whole deck. */
export function slideInteractiveObjects(
  objectsJson: string,
  scene: Pick<SlideScene, 'shapes'>,
  slideUid: string,
): SlideBlock[] {
  return listIn(objectsJson).flatMap((data): SlideBlock[] => {
    const read = v.safeParse(OBJECT, data);
    if (!read.success) return [];
    const { output: stored } = read;
    const cut = stored.link.lastIndexOf('/');
    // A link that names no slide belongs to every one that has such a shape.
    if (cut >= 0 && stored.link.slice(0, cut) !== slideUid) return [];
    const shape = scene.shapes.find(({ id }) => String(id) === stored.link.slice(cut + 1));
    if (shape?.x === undefined || shape.y === undefined) return [];
    const { x, y, w = 0, h = 0 } = shape;
    const { id, link, kind, multiple, shuffle, sampleN, allowRetry, maxAttempts, points, accent } =
      stored;
    const own = { id, link, kind, multiple, shuffle, sampleN, allowRetry, maxAttempts, points };
    const label = stored.label || stored.text || stored.content;
    const gauge = kind === 'gauge' ? gaugeOf(stored) : null;
    return [{ ...own, accent, label, gauge, ...questionOf(stored), data, x, y, w, h }];
  });
}

function questionOf(stored: Stored): Pick<SlideBlock, 'question' | 'options'> {
  const { kind, question, options } = stored;
  if (kind === 'trueFalse') {
    const isTrue = Number(stored.correct) === 1;
    return {
      question: stored.statement,
      options: [
        { text: 'Vrai', correct: isTrue, feedback: stored.trueFeedback },
        { text: 'Faux', correct: !isTrue, feedback: stored.falseFeedback },
      ],
    };
  }
  const keepsAll = kind === 'imageHotspot';
  return { question, options: options.filter((option) => keepsAll || option.text.trim() !== '') };
}

const gaugeOf = ({ style, max, value, showValue, bindVar }: Stored): BlockGauge => ({
  style: style || 'bar',
  max: max > 0 ? max : 100,
  value,
  showValue: showValue === undefined || Number(showValue) === 1,
  bindVar,
});
