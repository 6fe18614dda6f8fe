import type { XmlElement } from '../../../office/xmlNodes.ts';
import { PULSE } from '../../read/steps.ts';
import { ENTERS, LEAVES } from '../../steps/stepEffect.ts';
import type { AnimationStep } from '../../scene.ts';
import { newElement } from './newElement.ts';

const USUAL_DURATION = 500;
const CLASSES: Readonly<Record<number, string>> = { [ENTERS]: 'entr', [LEAVES]: 'exit' };

/**
 * The effect of a new step as programs write it, in its `par`. Its nodes get their numbers when the whole sequence
 * stands.
 */
export function newEffect(step: AnimationStep): XmlElement {
  const { cls, id, d = 0 } = step;
  const name = CLASSES[cls] ?? 'emph';
  // What just appears takes no time.
  const { dur = name !== 'emph' && id === 1 ? 1 : USUAL_DURATION } = step;
  const { sub, played, preset = id } = formOf({ ...step, dur: Math.max(1, dur) });
  return newElement(
    `<p:par><p:cTn presetID="${preset}" presetClass="${name}" presetSubtype="${step.sub ?? sub}" fill="hold"><p:stCondLst><p:cond delay="${d}"/></p:stCondLst><p:childTnLst>${played}</p:childTnLst></p:cTn></p:par>`,
  );
}

interface Form {
  /** Its usual kind, such as the side from which it comes. */
  sub: number;
  played: string;
  /** Where programs know it by another number. */
  preset?: number;
}

type Step = AnimationStep & { dur: number };

function formOf(step: Step): Form {
  const { cls, dur } = step;
  if (cls !== ENTERS && cls !== LEAVES) return pulse(step);
  const shown = visibility(step, cls === ENTERS ? 0 : dur - 1, cls === ENTERS);
  const moved = moveOf(step);
  // What leaves goes out of sight at the end.
  return { ...moved, played: cls === ENTERS ? shown + moved.played : moved.played + shown };
}

function moveOf(step: Step): Form {
  const enters = step.cls === ENTERS;
  switch (step.id) {
    case 1:
      return { sub: 0, played: '' };
    case 2:
      return flight(step);
    case 3:
      return { sub: 10, played: filtered(step, 'blinds(horizontal)') };
    case 23: {
      const sizes = ['ppt_w', 'ppt_h'].map((size) => animated(step, size, ['0', `#${size}`]));
      return { sub: enters ? 16 : 32, played: sizes.join('') };
    }
    default:
      return { sub: 0, played: filtered(step, 'fade') };
  }
}

/** From which side, as the format numbers them: top, right, bottom, left. */
const SIDES: Readonly<Record<number, readonly [x: string, y: string]>> = {
  1: ['#ppt_x', '0-#ppt_h/2'],
  2: ['1+#ppt_w/2', '#ppt_y'],
  4: ['#ppt_x', '1+#ppt_h/2'],
  8: ['0-#ppt_w/2', '#ppt_y'],
};
const BELOW = 4;

function flight(step: Step): Form {
  const [x, y] = SIDES[step.sub ?? BELOW] ?? ['#ppt_x', '1+#ppt_h/2'];
  const played = animated(step, 'ppt_x', [x, '#ppt_x']) + animated(step, 'ppt_y', [y, '#ppt_y']);
  return { sub: BELOW, played };
}

function pulse(step: Step): Form {
  const { dur } = step;
  const target = targetOf(step);
  const fade = `<p:animEffect transition="out" filter="fade"><p:cBhvr><p:cTn dur="${dur}" tmFilter="0, 0; .2, .5; .8, .5; 1, 0"/>${target}</p:cBhvr></p:animEffect>`;
  const grow = `<p:animScale><p:cBhvr><p:cTn dur="${Math.ceil(dur / 2)}" autoRev="1" fill="hold"/>${target}</p:cBhvr><p:by x="105000" y="105000"/></p:animScale>`;
  return { sub: 0, played: fade + grow, preset: PULSE };
}

function targetOf({ spid }: AnimationStep): string {
  const [shape, paragraph] = `${spid}`.split(':');
  const text =
    paragraph === undefined ? '' : `<p:txEl><p:pRg st="${paragraph}" end="${paragraph}"/></p:txEl>`;
  return `<p:tgtEl><p:spTgt spid="${shape}">${text}</p:spTgt></p:tgtEl>`;
}

const attribute = (name: string) =>
  `<p:attrNameLst><p:attrName>${name}</p:attrName></p:attrNameLst>`;

const visibility = (step: Step, delay: number, isSeen: boolean) =>
  `<p:set><p:cBhvr><p:cTn dur="1" fill="hold"><p:stCondLst><p:cond delay="${delay}"/></p:stCondLst></p:cTn>${targetOf(step)}${attribute('style.visibility')}</p:cBhvr><p:to><p:strVal val="${isSeen ? 'visible' : 'hidden'}"/></p:to></p:set>`;

const filtered = (step: Step, filter: string) =>
  `<p:animEffect transition="${step.cls === ENTERS ? 'in' : 'out'}" filter="${filter}"><p:cBhvr><p:cTn dur="${step.dur}"/>${targetOf(step)}</p:cBhvr></p:animEffect>`;

/** One of the shape's measures, from far to its own; what leaves goes the other way, from where it then stands. */
function animated(step: Step, name: string, [far, own]: [string, string]): string {
  const enters = step.cls === ENTERS;
  const isPlace = /[xy]$/.test(name);
  const values = enters ? [far, own] : [own, far].map((value) => value.replaceAll('#', ''));
  const value = (one = '') => (one === '0' ? '<p:fltVal val="0"/>' : `<p:strVal val="${one}"/>`);
  const [from, to] = values.map(
    (one, at) => `<p:tav tm="${at * 100_000}"><p:val>${value(one)}</p:val></p:tav>`,
  );
  return `<p:anim calcmode="lin" valueType="num"><p:cBhvr${isPlace ? ' additive="base"' : ''}><p:cTn dur="${step.dur}"${enters ? ' fill="hold"' : ''}/>${targetOf(step)}${attribute(name)}</p:cBhvr><p:tavLst>${from}${to}</p:tavLst></p:anim>`;
}
