import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { A } from '../../../office/names.ts';
import { partOf } from '../../read/names.ts';
import { colourXml } from './fills.ts';
import { newElement } from './newElement.ts';
import { childFor, dropChildren, putChild } from './putChild.ts';

const SHADOW =
  '<a:outerShdw blurRad="101600" dist="38100" dir="5400000" algn="t" rotWithShape="0"><a:srgbClr val="000000"><a:alpha val="35000"/></a:srgbClr></a:outerShdw>';
const GLOW = { radius: 127_000, seen: 45_000 };

/** "1,ff8800" for a shadow and a glow. A shadow that is there keeps its form, and other effects stay. */
export function setEffects(properties: XmlElement, value: Value): void {
  const [shadow, glow = ''] = `${value}`.split(',');
  // An own list without anything in it takes away what the theme gives.
  dropChildren(properties, ['effectDag']);
  const effects = childFor(properties, A, 'effectLst');
  const shadows = ['outerShdw', 'prstShdw'];
  if (shadow !== '1') dropChildren(effects, shadows);
  else if (!shadows.some((name) => partOf(effects, name))) putChild(effects, newElement(SHADOW));

  const colour = colourXml(`${glow},${GLOW.seen}`);
  const radius = partOf(effects, 'glow')?.get('rad') ?? `${GLOW.radius}`;
  dropChildren(effects, ['glow']);
  if (colour) putChild(effects, newElement(`<a:glow rad="${radius}">${colour}</a:glow>`));
}
