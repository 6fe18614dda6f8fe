import { XmlElement } from '../../../office/xmlNodes.ts';
import { elementsOf, numberOf, P, partOf } from '../../read/names.ts';
import { delayOf, durationOf, effectsIn, mainSequence } from '../../read/steps.ts';
import type { AnimationStep } from '../../scene.ts';
import { timing } from '../../write/writeSteps.ts';
import { writeBuilds } from './builds.ts';
import { newElement } from './newElement.ts';
import { playedNow } from './playedNow.ts';
import { childFor, putChild } from './putChild.ts';

export interface StepOfSlide {
  /** The effect that it belongs to. Those of paragraphs that come together share one. */
  element: XmlElement;
  step: AnimationStep;
}

/** In the order of the scene's `anims`. */
export const stepsIn = (slide: XmlElement): StepOfSlide[] =>
  effectsIn(slide).flatMap(({ node, steps }) => steps.map((step) => ({ element: node, step })));

/** Steps of the file keep their effects, and what else plays between them, such as films, its place. */
export function writeTimeline(
  slide: XmlElement,
  steps: readonly { element?: XmlElement; step: AnimationStep }[],
): void {
  const before = stepsIn(slide).map(({ step }) => step);
  if (JSON.stringify(before) === JSON.stringify(steps.map(({ step }) => step))) return;
  const effects = playedNow(effectsIn(slide), steps);
  const sequence = emptySequence(slide);
  const clicks = clicksOf(effects, sequence.get('id') ?? '');
  for (const click of clicks) childFor(sequence, P, 'childTnLst').insert(click);
  if (clicks.length === 0) dropSequence(slide, sequence);
  const whole = partOf(slide, 'timing');
  if (!whole) return;
  writeBuilds(slide, whole);
  numberNodes(whole);
}

/** The main sequence of a slide, without what played in it. */
function emptySequence(slide: XmlElement): XmlElement {
  // Of what is said twice, for newer and older programs, one form stays.
  const own = elementsOf(slide).find(({ local }) => local === 'timing');
  if (own && own.parent !== slide) putChild(slide, own);
  const sequence = mainSequence(slide) ?? newSequence(slide, own);
  for (const one of sequence.elements()) if (one.local === 'childTnLst') sequence.remove(one);
  return sequence;
}

function newSequence(slide: XmlElement, own: XmlElement | undefined): XmlElement {
  const made = newElement(timing(''));
  const all = (element: XmlElement | undefined) => [...(element?.all() ?? [])];
  const sequence = all(made).find((one) => one.get('nodeType') === 'mainSeq');
  const root = all(own).find((one) => one.get('nodeType') === 'tmRoot');
  if (!sequence?.parent) throw new Error('A timing without a sequence');
  const played = root && childFor(root, P, 'childTnLst');
  if (played) played.insert(sequence.parent, played.elements()[0]);
  else putChild(slide, made);
  return sequence;
}

function dropSequence(slide: XmlElement, sequence: XmlElement): void {
  const played = sequence.parent?.parent;
  if (sequence.parent) played?.remove(sequence.parent);
  const own = partOf(slide, 'timing');
  if (own && played?.elements().length === 0) slide.remove(own);
}

/** Effects stand together that begin together; each click and each “after the one before” begins a new group. */
function clicksOf(effects: readonly XmlElement[], sequence: string): XmlElement[] {
  const clicks: XmlElement[] = [];
  let [click, group]: (XmlElement | undefined)[] = [];
  let [start, end] = [0, 0];
  for (const effect of effects) {
    const node = partOf(effect, 'cTn');
    const trigger = node?.get('nodeType');
    if (!click || trigger === 'clickEffect') {
      // What doesn't wait for a click begins with the slide.
      const begins = `<p:cond evt="onBegin" delay="0"><p:tn val="${sequence}"/></p:cond>`;
      click = holder('indefinite', trigger === 'clickEffect' ? '' : begins);
      clicks.push(click);
      group = undefined;
      end = 0;
    }
    if (!group || trigger === 'afterEffect') {
      start = end;
      group = holder(`${start}`);
      listIn(click).insert(group);
    }
    listIn(group).insert(effect);
    if (node) end = Math.max(end, start + delayOf(node) + durationOf(node));
  }
  return clicks;
}

const holder = (delay: string, more = '') =>
  newElement(
    `<p:par><p:cTn fill="hold"><p:stCondLst><p:cond delay="${delay}"/>${more}</p:stCondLst><p:childTnLst/></p:cTn></p:par>`,
  );

const listIn = (par: XmlElement) => childFor(childFor(par, P, 'cTn'), P, 'childTnLst');

/** Each has its own number, by which others name it. */
function numberNodes(whole: XmlElement): void {
  const nodes = [...whole.all()].filter(({ local }) => local === 'cTn');
  let last = Math.max(0, ...nodes.map((one) => numberOf(one.get('id')) ?? 0));
  const taken = new Set<string>();
  for (const node of nodes) {
    const id = node.get('id');
    if (id === undefined || taken.has(id)) node.set('id', `${(last += 1)}`);
    taken.add(node.get('id') ?? '');
  }
}
