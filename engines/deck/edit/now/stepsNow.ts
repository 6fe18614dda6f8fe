import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { AnimationStep } from '../../scene.ts';
import type { Now } from '../held/heldDeck.ts';
import { treeOf } from '../held/slideTrees.ts';
import { stepsIn } from '../looks/timeline.ts';

/** The property with all of a new step; what was changed of any has its own. */
export const STEP = 'step';

export interface StepNow {
  node: string;
  step: AnimationStep;
  element?: XmlElement;
}

/** The steps of a slide, without those whose shape is gone. */
export function stepsNow(slide: XmlElement, file: XmlElement, { kids }: Now): StepNow[] {
  const shapes = new Set(
    Array.from(treeOf(slide)?.all() ?? [], (one) =>
      one.local === 'cNvPr' ? (one.get('id') ?? '') : '',
    ),
  );
  const inFile = stepsIn(file);
  return kids.flatMap(({ id, gone, made }) => {
    const read = inFile[Number(/step(\d+)$/.exec(id)?.[1])];
    const step = stepOf(made?.set ?? {}, read?.step);
    if (gone || !step || !shapes.has(`${step.spid}`.split(':')[0] ?? '')) return [];
    return [{ node: id, step, ...(read && { element: read.element }) }];
  });
}

function stepOf(
  set: Readonly<Record<string, unknown>>,
  read: AnimationStep | undefined,
): AnimationStep | undefined {
  const written = set[STEP];
  const first: AnimationStep | undefined = typeof written === 'string' ? JSON.parse(written) : read;
  if (!first) return undefined;
  const changed = Object.entries(set).filter(
    ([name, value]) => ['trig', 'dur', 'd'].includes(name) && typeof value === 'number',
  );
  return { ...first, ...Object.fromEntries(changed) };
}
