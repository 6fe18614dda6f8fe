import type { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../../read/names.ts';
import { groupScale, lies, type Frame } from '../../read/place.ts';

/** A frame on the slide as the groups around the shape count, the outermost first. */
export const innerFrame = (groups: readonly XmlElement[], frame: Frame): Frame =>
  groups.reduce(within, frame);

/** Turned back, mirrored back, and on the scale of the group. */
function within(outer: Frame, element: XmlElement): Frame {
  const scale = groupScale(partOf(partOf(element, 'grpSpPr'), 'xfrm'));
  if (!scale) return outer;
  const { group, start, scaleX, scaleY } = scale;
  const [x, y] = [
    outer.x + outer.w / 2 - group.x - group.w / 2,
    outer.y + outer.h / 2 - group.y - group.h / 2,
  ];
  const angle = (-group.rot / 21_600_000) * 2 * Math.PI;
  const across = (x * Math.cos(angle) - y * Math.sin(angle)) * (group.fliph ? -1 : 1);
  const down = (x * Math.sin(angle) + y * Math.cos(angle)) * (group.flipv ? -1 : 1);
  const turn = outer.rot - group.rot;
  const rot = group.fliph !== group.flipv ? -turn : turn;
  // A group without any width shows nothing: its members keep theirs.
  const [byX, byY] = [scaleX || 1, scaleY || 1];
  const w = outer.w / (lies(rot) ? byY : byX);
  const h = outer.h / (lies(rot) ? byX : byY);
  return {
    x: start.x + (group.w / 2 + across) / byX - w / 2,
    y: start.y + (group.h / 2 + down) / byY - h / 2,
    w,
    h,
    rot,
    fliph: outer.fliph !== group.fliph,
    flipv: outer.flipv !== group.flipv,
  };
}
