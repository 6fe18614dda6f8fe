import { copyElement } from '../../../office/copyElement.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { delayOf, durationOf, TRIGGERS, type SlideEffect } from '../../read/steps.ts';
import type { AnimationStep } from '../../scene.ts';
import { newEffect } from './newEffect.ts';

interface Wanted {
  element?: XmlElement;
  step: AnimationStep;
}

/** The effects that these steps want, each in its `par`; `before` is what plays on the slide as the file has it. */
export function playedNow(before: readonly SlideEffect[], steps: readonly Wanted[]): XmlElement[] {
  const others = othersIn(before, new Set(steps.map(({ element }) => numberIn(element))));
  const played: XmlElement[] = [];
  let next = 0;
  for (const [at, { element, step }] of steps.entries()) {
    if (at < next) continue;
    const read = before.find(({ node }) => numberIn(node) === numberIn(element))?.steps ?? [];
    const isAsRead = read.length > 0 && isSame(read, steps.slice(at, at + read.length));
    next = at + (isAsRead ? read.length : 1);
    const effect = element?.parent ? copyElement(element.parent) : newEffect(step);
    if (element && !isAsRead) changeEffect(effect, read, step);
    const ahead = element ? (others.get(numberIn(element)) ?? []) : [];
    others.delete(numberIn(element));
    setTrigger(effect, step, ahead.length > 0);
    played.push(...ahead, effect);
  }
  return [...played, ...(others.get(LAST) ?? [])];
}

const LAST = 'last';
const numberIn = (node: XmlElement | undefined) => node?.get('id') ?? '';

const isSame = (read: readonly AnimationStep[], wanted: readonly Wanted[]) =>
  JSON.stringify(read) === JSON.stringify(wanted.map(({ step }) => step));

/** What is no step, such as a film that starts, by the effect before which it stands and that stays. */
function othersIn(before: readonly SlideEffect[], stays: ReadonlySet<string>) {
  const others = new Map<string, XmlElement[]>();
  let ahead = LAST;
  for (const { node, steps } of before.toReversed()) {
    if (steps.length > 0) {
      if (stays.has(numberIn(node))) ahead = numberIn(node);
    } else if (node.parent) {
      others.set(ahead, [copyElement(node.parent), ...(others.get(ahead) ?? [])]);
    }
  }
  return others;
}

function setTrigger(effect: XmlElement, { trig = 0 }: AnimationStep, isBehindOther: boolean): void {
  const node = partOf(effect, 'cTn');
  // What starts with a film waits for the click that the film waits for.
  if (isBehindOther && trig === 0) return;
  const [name] = Object.entries(TRIGGERS).find(([, code]) => code === trig) ?? ['clickEffect'];
  node?.set('nodeType', name);
}

function changeEffect(
  effect: XmlElement,
  read: readonly AnimationStep[],
  { spid, d = 0, dur = 0 }: AnimationStep,
): void {
  const node = partOf(effect, 'cTn');
  const [, paragraph] = `${spid}`.split(':');
  if (!node) return;
  if (read.length > 1 && paragraph !== undefined) {
    // Paragraphs that came together part.
    for (const range of node.all()) {
      if (range.local !== 'pRg') continue;
      range.set('st', paragraph);
      range.set('end', paragraph);
    }
  }
  if (d !== delayOf(node)) startOf(node)?.set('delay', `${Math.max(0, Math.round(d))}`);
  if (dur > 0) stretch(node, dur / (durationOf(node) || dur));
}

const startOf = (node: XmlElement) => partOf(partOf(node, 'stCondLst'), 'cond');

/** Makes all that an effect is made of slower or faster. */
function stretch(effect: XmlElement, times: number): void {
  if (times === 1) return;
  for (const part of effect.all()) {
    const length = part === effect || part.local !== 'cTn' ? undefined : numberOf(part.get('dur'));
    if (length === undefined) continue;
    const begins = delayOf(part);
    const [from, to] = [begins, begins + length].map((time) => Math.round(time * times));
    part.set('dur', `${Math.max(1, (to ?? 0) - (from ?? 0))}`);
    if (begins > 0) startOf(part)?.set('delay', `${from}`);
  }
}
