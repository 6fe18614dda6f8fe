import type { LayoutEngine } from '../../text/layoutEngine.ts';
import { boxAround, boxOf, middleOf } from '../draw/places.ts';
import { idsOf } from '../draw/shapeEffects.ts';
import { keptText } from '../draw/text/keptText.ts';
import type { LaidParagraph } from '../draw/text/layoutSceneText.ts';
import type { Place, SceneLink, SceneShape, SlideScene } from '../scene.ts';
import type { StepTarget } from '../steps/animationSequencer.ts';
import { linkLines } from './linkLines.ts';

/** What can be pressed on a slide. Its place is in pixels of the canvas. */
export interface ClickTarget extends Place {
  key: string;
  shapeId: number;
  /** It is the shape as a whole, and not a line of its text. */
  shape: boolean;
  href?: string;
  goto?: string;
  jump?: Extract<SceneLink, { jump: unknown }>['jump'];
  /** A film or sound that it plays. */
  media?: NonNullable<SceneShape['media']>;
  label: string;
  /** A further line of the same link. */
  continued: boolean;
  /** The names by which steps know it, the nearest first. */
  steps: StepTarget[];
}

/** One for each shape of the slide itself, and one for each line of linked text, in drawing order. */
export function clickTargetsOf(
  { shapes }: Pick<SlideScene, 'shapes'>,
  width: number,
  height: number,
  scale: number,
  layout?: LayoutEngine,
): ClickTarget[] {
  const texts = layout ? keptText(shapes, width, height, scale, layout) : [];
  const textOf = Map.groupBy(texts, ({ shape }) => shape);
  return shapes.flatMap((shape, order) => {
    const paragraphs = textOf.get(order) ?? [];
    const box = boxOf(shape, scale) ?? paragraphs[0]?.box;
    if (!box) return [];
    const steps = idsOf(shape);
    const whole: ClickTarget = {
      key: `${order}`,
      shapeId: steps[0] ?? shape.id,
      shape: true,
      // Without the places of letters, the whole shape follows the first link in its text.
      ...membersOf(shape.link ?? (layout ? undefined : firstLink(shape))),
      ...(shape.media && { media: shape.media }),
      label: labelOf(shape),
      continued: false,
      steps,
      ...turnedBox(box, (shape.rot ?? 0) / 60_000, middleOf(box)),
    };
    return layout ? [whole, ...paragraphs.flatMap((one) => linesOf(whole, one, layout))] : [whole];
  });
}

function linesOf(whole: ClickTarget, paragraph: LaidParagraph, layout: LayoutEngine) {
  const { para, box, turn } = paragraph;
  return linkLines(paragraph, layout).map(({ link, text, order, line, place }): ClickTarget => ({
    key: `${whole.key}.${para}.${order}.${line}`,
    shapeId: whole.shapeId,
    shape: false,
    ...membersOf(link),
    label: text,
    continued: line > 0,
    steps: [`${whole.shapeId}:${para}`, ...whole.steps],
    ...turnedBox(place, turn, middleOf(box)),
  }));
}

function membersOf(link: SceneLink | undefined): Pick<ClickTarget, 'href' | 'goto' | 'jump'> {
  if (!link) return {};
  return 'url' in link ? { href: link.url } : link;
}

const firstLink = ({ paras = [] }: SceneShape) => paras.flat().find(({ link }) => link)?.link;

const labelOf = ({ alt, paras = [], name = '' }: SceneShape) =>
  alt ||
  paras
    .map((runs) => runs.map(({ t }) => t).join(''))
    .join(' ')
    .trim() ||
  name;

/** The upright box around one that is turned about a point. */
function turnedBox({ x, y, w, h }: Place, degrees: number, [cx, cy]: [number, number]): Place {
  if (degrees % 360 === 0) return { x, y, w, h };
  const [sin, cos] = [Math.sin((degrees * Math.PI) / 180), Math.cos((degrees * Math.PI) / 180)];
  const corners = [
    [x, y],
    [x + w, y],
    [x, y + h],
    [x + w, y + h],
  ] as const;
  return boxAround(
    corners.map(([left, top]) => ({
      x: cx + (left - cx) * cos - (top - cy) * sin,
      y: cy + (left - cx) * sin + (top - cy) * cos,
      w: 0,
      h: 0,
    })),
  );
}
