import type { XmlElement } from '../../office/xmlNodes.ts';
import type { AnimationStep, SlideScene } from '../scene.ts';
import { elementsOf, numberOf, partOf } from './names.ts';

export const TRIGGERS: Readonly<Record<string, number>> = {
  clickEffect: 0,
  afterEffect: 1,
  withEffect: 2,
};
/** Draws attention, which scenes know as the first of those effects. */
export const PULSE = 26;
const CLASSES: Readonly<Record<string, number>> = { entr: 0, exit: 1, emph: 2, path: 2 };

/** The steps in which a slide's shapes come, go and draw attention, in the order in which they play. */
export const readSteps = (slide: XmlElement): AnimationStep[] =>
  effectsIn(slide).flatMap(({ steps }) => steps);

export interface SlideEffect {
  /** Its `cTn`. */
  node: XmlElement;
  /** One a paragraph; none when it moves no shape, such as a film that starts. */
  steps: AnimationStep[];
}

/** All that plays one after the other, as the file lists it. */
export function effectsIn(slide: XmlElement): SlideEffect[] {
  const effects: SlideEffect[] = [];
  let skippedClick = false;
  for (const node of mainSequence(slide)?.all() ?? []) {
    const trigger = TRIGGERS[node.get('nodeType') ?? ''];
    if (trigger === undefined) continue;
    const steps = stepsOf(node, skippedClick ? 0 : trigger);
    effects.push({ node, steps });
    // A film that starts with a click is no step; what starts with the film still waits for the click.
    skippedClick = steps.length === 0 && (skippedClick || trigger === 0);
  }
  return effects;
}

/** The `cTn` around them. What plays when somebody clicks on a certain shape stands in sequences of its own. */
export const mainSequence = (slide: XmlElement): XmlElement | undefined =>
  [
    ...(elementsOf(slide)
      .find(({ local }) => local === 'timing')
      ?.all() ?? []),
  ].find((one) => one.get('nodeType') === 'mainSeq');

function stepsOf(effect: XmlElement, trig: number): AnimationStep[] {
  const cls = CLASSES[effect.get('presetClass') ?? ''];
  const target = [...effect.all()].find(({ local }) => local === 'spTgt');
  const shape = numberOf(target?.get('spid'));
  if (cls === undefined || shape === undefined) return [];
  const sub = numberOf(effect.get('presetSubtype'));
  const d = delayOf(effect);
  const dur = durationOf(effect);
  const preset = numberOf(effect.get('presetID')) ?? 0;
  const step = {
    id: effect.get('presetClass') === 'emph' && preset === PULSE ? 1 : preset,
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

export const delayOf = (timing: XmlElement): number =>
  numberOf(partOf(partOf(timing, 'stCondLst'), 'cond')?.get('delay')) ?? 0;

/** Until the last change that an effect is made of has ended. */
export function durationOf(effect: XmlElement): number {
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
