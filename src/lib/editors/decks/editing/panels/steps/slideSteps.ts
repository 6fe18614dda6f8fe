import { idsOf } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import type { AnimationStep, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';
import type { EditorTranslator } from '../../texts/editorTexts.ts';

/** Something that a step can move: a shape, or a table or group as a whole. */
export interface SlideElement {
  id: number;
  name: string;
}

export function elementsOf({ shapes }: SlideScene, t: EditorTranslator): SlideElement[] {
  const elements = new Map<number, string>();
  for (const shape of shapes) {
    const id = elementId(shape);
    // A table or group has the name of the first text in it.
    if (id && !elements.get(id)) elements.set(id, wordsOf(shape) || (shape.name ?? ''));
  }
  return [...elements].map(([id, name], at) => ({
    id,
    name: name || t('animElement', { n: at + 1 }),
  }));
}

/** By which id steps move the shape; files only move whole groups. */
export const elementId = ({ id, cell, groups }: SceneShape): number =>
  groups?.[0] ?? cell?.table ?? id;

const wordsOf = ({ paras = [] }: Pick<SceneShape, 'paras'>) =>
  paras
    .map((runs) => runs.map(({ t }) => t).join(''))
    .join(' ')
    .trim()
    .slice(0, 60);

/** Text that comes paragraph by paragraph has a step for each. */
export const movedBy = ({ spid }: AnimationStep): number => Number(String(spid).split(':', 1)[0]);

/** What comes with a step of its own; "" when that is all of a shape. */
export function paragraphOf(step: AnimationStep, { shapes }: SlideScene): string {
  const [, para] = String(step.spid).split(':');
  const runs = para && shapes.find((shape) => moves(step, shape))?.paras?.[Number(para)];
  return runs ? wordsOf({ paras: [runs] }) : '';
}

export const moves = (step: AnimationStep, shape: SceneShape): boolean =>
  idsOf(shape).includes(movedBy(step));
