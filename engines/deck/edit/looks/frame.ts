import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { A } from '../../../office/names.ts';
import { P, partOf } from '../../read/names.ts';
import { childFor } from './putChild.ts';
import { fitFrame } from './tableParts.ts';

/** Of a frame, each a whole number: "x,y,w,h,turn". */
export function setFrame(shape: XmlElement, value: Value): void {
  const [x = 0, y = 0, w = 0, h = 0, turn = 0] = `${value}`
    .split(',')
    .map((one) => Math.round(Number(one)));
  const isGraphic = shape.local === 'graphicFrame';
  const holder = isGraphic ? shape : (partOf(shape, 'spPr') ?? partOf(shape, 'grpSpPr'));
  if (!holder || ![x, y, w, h, turn].every(Number.isFinite)) return;
  const transform = childFor(holder, isGraphic ? P : A, 'xfrm');
  if (shape.local === 'grpSp') keepMembers(transform);
  if (!isGraphic) transform.set('rot', turn === 0 ? undefined : `${turn}`);
  const offset = childFor(transform, A, 'off');
  offset.set('x', `${x}`);
  offset.set('y', `${y}`);
  const size = childFor(transform, A, 'ext');
  size.set('cx', `${Math.max(0, w)}`);
  size.set('cy', `${Math.max(0, h)}`);
  // A table is as large as its columns and rows.
  const table = isGraphic
    ? partOf(partOf(partOf(shape, 'graphic'), 'graphicData'), 'tbl')
    : undefined;
  if (table) fitFrame(table);
}

/** The members of a group that doesn't name their space stand in that of its own frame, which now changes. */
function keepMembers(transform: XmlElement): void {
  for (const [own, inner] of [
    ['off', 'chOff'],
    ['ext', 'chExt'],
  ] as const) {
    const from = partOf(transform, own);
    if (!from || partOf(transform, inner)) continue;
    const space = childFor(transform, A, inner);
    for (const { local, value } of from.attributes) space.set(local, value);
  }
}
