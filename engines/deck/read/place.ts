import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Place } from '../scene.ts';
import { isOn, numberOf, partOf } from './names.ts';

/** Where something stands, before it is mirrored and turned about its middle. */
export interface Frame extends Place {
  rot: number;
  fliph: boolean;
  flipv: boolean;
}

const QUARTER = 90 * 60_000;
const TURN = 4 * QUARTER;

/** Of an `xfrm`; undefined when it gives no size, since the place then comes from elsewhere. */
export function readFrame(transform: XmlElement | undefined): Frame | undefined {
  const [offset, extent] = [partOf(transform, 'off'), partOf(transform, 'ext')];
  if (!transform || !extent) return undefined;
  return {
    x: numberOf(offset?.get('x')) ?? 0,
    y: numberOf(offset?.get('y')) ?? 0,
    w: Math.max(0, numberOf(extent.get('cx')) ?? 0),
    h: Math.max(0, numberOf(extent.get('cy')) ?? 0),
    rot: numberOf(transform.get('rot')) ?? 0,
    fliph: isOn(transform.get('flipH')),
    flipv: isOn(transform.get('flipV')),
  };
}

/** Turns places within a group into places on the slide. */
export type Space = (inner: Frame) => Frame;

export const onSlide: Space = (frame) => frame;

/** The frame of a group, and the scale on which its members stand. */
export interface GroupScale {
  group: Frame;
  /** The upper left corner of the group, as its members count. */
  start: { x: number; y: number };
  scaleX: number;
  scaleY: number;
}

export function groupScale(transform: XmlElement | undefined): GroupScale | undefined {
  const group = readFrame(transform);
  if (!group) return undefined;
  const [start, size] = [partOf(transform, 'chOff'), partOf(transform, 'chExt')];
  return {
    group,
    start: { x: numberOf(start?.get('x')) ?? group.x, y: numberOf(start?.get('y')) ?? group.y },
    scaleX: group.w / (numberOf(size?.get('cx')) || group.w || 1),
    scaleY: group.h / (numberOf(size?.get('cy')) || group.h || 1),
  };
}

/** What lies on its side is as high as its width says. */
export const lies = (turn: number): boolean =>
  Math.abs(Math.sin((turn / TURN) * 2 * Math.PI)) > Math.SQRT1_2;

/** The members of a group stand on a scale of its own, and are mirrored and turned with it. */
export function spaceOf(transform: XmlElement | undefined, outer: Space): Space {
  const scale = groupScale(transform);
  if (!scale) return outer;
  const { group, start, scaleX, scaleY } = scale;
  return (inner) => {
    const w = inner.w * (lies(inner.rot) ? scaleY : scaleX);
    const h = inner.h * (lies(inner.rot) ? scaleX : scaleY);
    const middle = {
      x: group.x + (inner.x + inner.w / 2 - start.x) * scaleX,
      y: group.y + (inner.y + inner.h / 2 - start.y) * scaleY,
    };
    return outer(inGroup({ ...inner, w, h }, middle, group));
  };
}

function inGroup(inner: Frame, middle: { x: number; y: number }, group: Frame): Frame {
  const centre = { x: group.x + group.w / 2, y: group.y + group.h / 2 };
  const across = (middle.x - centre.x) * (group.fliph ? -1 : 1);
  const down = (middle.y - centre.y) * (group.flipv ? -1 : 1);
  const angle = (group.rot / TURN) * 2 * Math.PI;
  const x = centre.x + across * Math.cos(angle) - down * Math.sin(angle);
  const y = centre.y + across * Math.sin(angle) + down * Math.cos(angle);
  const isMirrored = group.fliph !== group.flipv;
  return {
    x: x - inner.w / 2,
    y: y - inner.h / 2,
    w: inner.w,
    h: inner.h,
    rot: group.rot + (isMirrored ? -inner.rot : inner.rot),
    fliph: inner.fliph !== group.fliph,
    flipv: inner.flipv !== group.flipv,
  };
}

/** The members of a shape that say where it stands. */
export function placeOf({ x, y, w, h, rot, fliph, flipv }: Frame) {
  const turn = Math.round(((rot % TURN) + TURN) % TURN) % TURN;
  return {
    x: Math.round(x),
    y: Math.round(y),
    w: Math.round(w),
    h: Math.round(h),
    ...(turn !== 0 && { rot: turn }),
    ...(fliph && { fliph: 1 as const }),
    ...(flipv && { flipv: 1 as const }),
  };
}
