import type { XmlElement } from '../../office/xmlNodes.ts';
import type { AnimationStep, SlideScene } from '../scene.ts';
import { elementsOf, numberOf, partOf } from './names.ts';

const TRIGGERS: Readonly<Record<string, number>> = {
  clickEffect: 0,
  afterEffect: 1,
  withEffect: 2,
};
const CLASSES: Readonly<Record<string, number>> = { entr: 0, exit: 1, emph: 2, path: 2 };

/** The steps in which a slide's shapes come, go and draw attention, in the order in which they play. */
export function readSteps(slide: XmlElement): AnimationStep[] {
  const timing = elementsOf(slide).find(({ local }) => local === 'timing');
  // What plays when somebody clicks on a certain shape stands in sequences of its own.
  const sequence = timing && [...timing.all()].find((one) => one.get('nodeType') === 'mainSeq');
  if (!sequence) return [];
  const steps: AnimationStep[] = [];
  let skippedClick = false;
  for (const effect of sequence.all()) {
    const trigger = TRIGGERS[effect.get('nodeType') ?? ''];
    if (trigger === undefined) continue;
    const read = stepsOf(effect, skippedClick ? 0 : trigger);
    steps.push(...read);
    // A film that starts with a click is no step; what starts with the film still waits for the click.
    skippedClick = read.length === 0 && (skippedClick || trigger === 0);
  }
  return steps;
}

function stepsOf(effect: XmlElement, trig: number): AnimationStep[] {
  const cls = CLASSES[effect.get('presetClass') ?? ''];
  const target = [...effect.all()].find(({ local }) => local === 'spTgt');
  const shape = numberOf(target?.get('spid'));
  if (cls === undefined || shape === undefined) return [];
  const sub = numberOf(effect.get('presetSubtype'));
  const d = delayOf(effect);
  const dur = durationOf(effect);
  const step = {
    id: numberOf(effect.get('presetID')) ?? 0,
    cls,
    ...(sub && { sub }),
    ...(d > 0 && { d }),
    ...(dur > 0 && { dur }),
  };
  return namesOf(shape, target).map((spid, at) => ({ spid, ...step, trig: at === 0 ? trig : 2 }));
}

/** One shape, or the paragraphs of its text that come together. */
function namesOf(shape: number, target: XmlElement | undefined): (number | string)[] {
  const range = partOf(partOf(target, 'txEl'), 'pRg');
  const [first, last] = [numberOf(range?.get('st')), numberOf(range?.get('end'))];
  if (first === undefined || last === undefined) return [shape];
  const count = Math.min(MOST_PARAGRAPHS, Math.max(1, last - first + 1));
  return Array.from({ length: count }, (_, at) => `${shape}:${first + at}`);
}

/** A broken file may name any number. */
const MOST_PARAGRAPHS = 1000;

const delayOf = (timing: XmlElement): number =>
  numberOf(partOf(partOf(timing, 'stCondLst'), 'cond')?.get('delay')) ?? 0;

/** Until the last change that an effect is made of has ended. */
function durationOf(effect: XmlElement): number {
  let end = 0;
  for (const part of effect.all()) {
    if (part === effect || part.local !== 'cTn') continue;
    end = Math.max(end, delayOf(part) + (numberOf(part.get('dur')) ?? 0));
  }
  return end;
}

export function readTransition(slide: XmlElement): SlideScene['trans'] {
  const transition = elementsOf(slide).find(({ local }) => local === 'transition');
  const kind = transition?.elements().find(({ local }) => local !== 'sndAc' && local !== 'extLst');
  if (!kind) return undefined;
  const dir = kind.get('dir');
  return { kind: kind.local, ...(dir && { dir }) };
}
