import type { CompositionObject } from '@dovrane/engines/deck/composition/objects.ts';
import { placedFile } from '@dovrane/engines/deck/composition/placing/placer.ts';
import { allObjects } from '@dovrane/engines/deck/composition/placing/rules.ts';
import type { CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import { boxOf } from '@dovrane/engines/deck/draw/places.ts';
import { measureShapeText } from '@dovrane/engines/deck/draw/text/measureText.ts';
import {
  measureTextInk,
  type TextInkReport,
} from '@dovrane/engines/deck/draw/text/measureTextInk.ts';
import { textFrame } from '@dovrane/engines/deck/draw/text/textFrame.ts';
import { readDeck } from '@dovrane/engines/deck/read/readDeck.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { lettersFor } from '../picture/paintFirstSlide.ts';
import { CANVAS, type Look } from './laidOutFile.ts';

/** The objects whose text is too long for them, by their ids: which share of it finds room. */
export type Crowded = ReadonlyMap<string, number>;

/** Letters reach a little below their line, which nobody sees. */
const SLACK = 1.03;
/** Texts may touch. */
const TOUCH = 6;

/** Sets the texts of a slide as players do, and says where they find no room, or stand on each other. */
export async function measureSlide(
  look: Look,
  slide: CompositionSlide,
): Promise<{ crowded: Crowded; wrong: string[] }> {
  const composition = { ...look, slides: [slide] };
  const { pptx } = await placedFile(composition, { imageRef: true, findIcon: findOutline });
  const { slides, size } = readDeck(pptx);
  const scene = slides[0]?.scene;
  if (!scene) return { crowded: new Map(), wrong: [] };
  const scale = CANVAS.w / size[0];
  const engine = lettersFor(scene);
  try {
    const crowded = new Map<string, number>();
    const wrong: string[] = [];
    for (const object of onCanvas(slide.objects)) {
      const { needs, has } = roomOf(object, scene.shapes, scale, engine);
      if (needs <= has * SLACK) continue;
      crowded.set(object.id, has / needs);
      const heights = `needs ${Math.ceil(needs)} pixels of height and has ${Math.floor(has)}`;
      wrong.push(`“${object.id}” is too small: its text ${heights}`);
    }
    const seen = new Set(
      allObjects(slide.objects).flatMap(({ id, type, visible }) =>
        type === 'text' && visible ? id : [],
      ),
    );
    const inks = measureTextInk(scene, CANVAS.w, CANVAS.h, scale, engine).filter(
      ({ name, rot, hidden }) => seen.has(name) && rot === 0 && !hidden,
    );
    return { crowded, wrong: [...wrong, ...collisions(inks)] };
  } finally {
    engine.free();
  }
}

/** With those in panels, whose places count from there. */
const onCanvas = (objects: readonly CompositionObject[], left = 0, top = 0): CompositionObject[] =>
  objects.flatMap((object) => {
    const [x, y] = [left + object.x, top + object.y];
    const inside = object.type === 'panel' ? onCanvas(object.props.children, x, y) : [];
    return [{ ...object, x, y }, ...inside];
  });

/** In pixels; what holds no text of its own needs nothing. */
function roomOf(
  { id, type, x, y, h }: CompositionObject,
  shapes: readonly SceneShape[],
  scale: number,
  engine: LayoutEngine,
): { needs: number; has: number } {
  const heightOf = (shape: SceneShape) => {
    const box = boxOf(shape, scale);
    if (!box) return { needs: 0, has: 0 };
    const needs = measureShapeText(shape, box, scale, engine, 1, 0).h;
    return { needs, has: textFrame(shape, box, scale).area.h };
  };
  if (type === 'table') {
    const isHere = (shape: SceneShape) =>
      Math.hypot((shape.x ?? 0) * scale - x, (shape.y ?? 0) * scale - y) < 1;
    const table = shapes.find((shape) => shape.cell && isHere(shape))?.cell?.table;
    const cells = shapes.filter(({ cell }) => cell && cell.table === table);
    const rows = Map.groupBy(cells, ({ cell }) => cell?.row);
    const heights = [...rows.values()].map((row) =>
      Math.max(
        ...row.map((cell) => {
          const { needs, has } = heightOf(cell);
          return (cell.h ?? 0) * scale + Math.max(0, needs - has);
        }),
      ),
    );
    return { needs: heights.reduce((sum, one) => sum + one, 0), has: h };
  }
  const shape = shapes.find(({ name, paras }) => name === id && paras);
  const isSet = type === 'text' || type === 'tooltip' || type === 'code';
  return shape && isSet ? heightOf(shape) : { needs: 0, has: 0 };
}

function collisions(inks: readonly TextInkReport[]): string[] {
  const shared = (from: number, to: number, start: number, end: number) =>
    Math.min(to, end) - Math.max(from, start);
  return inks.flatMap((one, at) =>
    inks.slice(at + 1).flatMap((other) => {
      const across = shared(one.inkLeft, one.inkRight, other.inkLeft, other.inkRight);
      const down = shared(one.inkTop, one.inkBottom, other.inkTop, other.inkBottom);
      return across > TOUCH && down > TOUCH
        ? `the texts “${one.name}” and “${other.name}” stand on each other`
        : [];
    }),
  );
}
