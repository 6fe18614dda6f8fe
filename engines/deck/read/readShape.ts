import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import { readForm, textRoom } from './form.ts';
import { partOf } from './names.ts';
import { nearest } from './nearest.ts';
import { placeOf, readFrame } from './place.ts';
import { awaitedIn, filledBy, inheritedText } from './placeholders.ts';
import { readLook } from './shapeLook.ts';
import { readNames, type Surroundings } from './surroundings.ts';
import { readText } from './text/readText.ts';

/** A shape or a connector. The text of a diagram's shape may stand beside it: then it is a shape of its own. */
export function readShape(shape: XmlElement, around: Surroundings): SceneShape[] {
  const { context, space, fills } = around;
  const filled = filledBy(shape, context);
  const properties = [shape, ...filled].map((one) => partOf(one, 'spPr'));
  const frame = nearest(properties, (one) => readFrame(partOf(one, 'xfrm')));
  const form = nearest(properties, (one) => readForm(one, frame?.w ?? 0, frame?.h ?? 0));
  const names = readNames(shape, around);
  const drawn: SceneShape = {
    ...names,
    ...(frame && placeOf(space(frame))),
    ...(form ?? { geom: shape.local === 'cxnSp' ? 'line' : 'rect' }),
    ...readLook(shape, properties, context, fills),
  };
  const body = partOf(shape, 'txBody') ?? context.watch?.emptyBody(shape);
  if (!body) return [drawn];
  const text = readText(body, context, inheritedText(shape, filled, context));
  const textFrame = readFrame(partOf(shape, 'txXfrm'));
  if (!frame || !textFrame) {
    const room = frame && textRoom(partOf(shape, 'spPr'), frame.w, frame.h);
    const isEmpty = text.paras?.every((runs) => runs.every(({ t }) => t === ''));
    const awaits = isEmpty ? awaitedIn(shape) : undefined;
    if (awaits === 'picture') return [{ ...drawn, awaits }];
    return [
      {
        ...drawn,
        ...text,
        ...(room && { ins: together(text.ins, room) }),
        ...(awaits && { awaits }),
      },
    ];
  }
  // It is turned back from where the shape was turned to.
  const place = placeOf(space({ ...textFrame, rot: frame.rot + textFrame.rot }));
  return [drawn, { ...names, ...place, geom: 'rect', ...text }];
}

type Sides = NonNullable<SceneShape['ins']>;

const together = ([l, t, r, b]: Sides = [0, 0, 0, 0], room: Sides): Sides => [
  l + room[0],
  t + room[1],
  r + room[2],
  b + room[3],
];
