import type { XmlElement } from '../../office/xmlNodes.ts';
import type { LineEnd, Outline } from '../scene.ts';
import type { SeenColour, SlideContext } from './context.ts';
import { fillIn, mainColour } from './fills.ts';
import { numberOf, partOf } from './names.ts';
import { nearest } from './nearest.ts';

/** As wide as lines are that do not say it: three quarters of a point. */
const USUAL_WIDTH = 9525;

/** In the order of the codes that scenes use. */
export const DASHES: readonly string[] = [
  'dash',
  'dashDot',
  'dot',
  'lgDash',
  'lgDashDot',
  'lgDashDotDot',
  'solid',
  'sysDash',
  'sysDashDot',
  'sysDashDotDot',
  'sysDot',
];
const ENDS: readonly string[] = ['triangle', 'stealth', 'diamond', 'oval', 'arrow'];
const isEnd = (type: string | undefined): type is LineEnd => ENDS.includes(type ?? '');

/** An outline is put together property by property, from the nearest `ln` that says something of it. */
export function readOutline(
  lines: readonly (XmlElement | undefined)[],
  context: SlideContext,
  placeholder?: SeenColour,
): Outline | undefined {
  const seen = mainColour(nearest(lines, fillIn), context, placeholder);
  if (!seen) return undefined;
  const end = (name: string) => nearest(lines, (line) => partOf(line, name))?.get('type');
  const [head, tail] = [end('headEnd'), end('tailEnd')];
  const dash = dashOf(
    nearest(lines, (line) => partOf(line, 'prstDash') ?? partOf(line, 'custDash')),
  );
  return {
    c: seen.c,
    ...(seen.a !== undefined && { a: seen.a }),
    w: numberOf(nearest(lines, (line) => line?.get('w'))) ?? USUAL_WIDTH,
    ...(dash >= 0 && { dash }),
    ...(isEnd(head) && { head }),
    ...(isEnd(tail) && { tail }),
  };
}

function dashOf(element: XmlElement | undefined): number {
  if (!element || element.get('val') === 'solid') return -1;
  return DASHES.indexOf(element.local === 'custDash' ? 'dash' : (element.get('val') ?? ''));
}
