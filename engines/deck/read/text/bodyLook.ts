import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SceneShape } from '../../scene.ts';
import { numberOf, partOf } from '../names.ts';
import { attributeOf, childOf } from './textSources.ts';

type BodyLook = Pick<SceneShape, 'ins' | 'anchor' | 'wrap' | 'spfit' | 'fscale' | 'lnred' | 'vert'>;

export const ANCHORS: Readonly<Record<string, BodyLook['anchor']>> = { ctr: 'middle', b: 'bottom' };

/** How a text stands in its shape. */
export function bodyLook(bodies: readonly XmlElement[]): BodyLook {
  const from = bodies.map((body) => partOf(body, 'bodyPr')).filter((one) => one !== undefined);
  const inset = (name: string, usual: number) => numberOf(attributeOf(from, name)) ?? usual;
  const look: BodyLook = {
    ins: [
      inset('lIns', 91_440),
      inset('tIns', 45_720),
      inset('rIns', 91_440),
      inset('bIns', 45_720),
    ],
    anchor: ANCHORS[attributeOf(from, 'anchor') ?? ''] ?? 'top',
  };
  if (attributeOf(from, 'wrap') === 'none') look.wrap = 0;

  const turn = turnOf(attributeOf(from, 'vert'));
  if (turn) look.vert = turn;

  const fit = childOf(from, 'noAutofit', 'normAutofit', 'spAutoFit');
  if (fit?.local === 'spAutoFit') look.spfit = 1;
  const scale =
    numberOf(fit?.get('fontScale')) ?? (fit?.local === 'normAutofit' ? 100_000 : undefined);
  const less = numberOf(fit?.get('lnSpcReduction'));
  if (scale) look.fscale = scale;
  if (less) look.lnred = less;
  return look;
}

export const turnOf = (direction = 'horz'): BodyLook['vert'] =>
  direction === 'horz' ? undefined : direction === 'vert270' ? 270 : 90;
