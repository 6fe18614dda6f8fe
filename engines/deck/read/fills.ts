import type { XmlElement } from '../../office/xmlNodes.ts';
import type { GradientFill, SceneShape } from '../scene.ts';
import { readBlip, readCrop } from './blip.ts';
import type { SeenColour, SlideContext } from './context.ts';
import { numberOf, partOf } from './names.ts';
import { readPattern } from './patterns.ts';

/** What a shape is filled with; nothing for a shape that one sees through. */
export type Fill = Pick<SceneShape, 'fill' | 'fa' | 'grad' | 'pat' | 'imgfill' | 'tilefill'>;

const FILLS = new Set(['noFill', 'solidFill', 'gradFill', 'pattFill', 'blipFill', 'grpFill']);

/** The element that says how something is filled; undefined when its properties leave that to others. */
export const fillIn = (properties: XmlElement | undefined): XmlElement | undefined =>
  properties?.elements().find(({ local }) => FILLS.has(local));

/** Of a fill's own element, such as `solidFill`. */
export function readFill(
  element: XmlElement | undefined,
  context: SlideContext,
  placeholder?: SeenColour,
): Fill {
  switch (element?.local) {
    case 'solidFill':
      return plain(context.colour(element, placeholder));
    case 'gradFill':
      return gradient(element, context, placeholder);
    case 'pattFill':
      return { pat: readPattern(element, context, placeholder) };
    case 'blipFill':
      return pictureFill(element, context, placeholder);
    default:
      return {};
  }
}

const plain = (seen: SeenColour | undefined): Fill =>
  seen ? { fill: seen.c, ...(seen.a !== undefined && { fa: seen.a }) } : {};

function gradient(element: XmlElement, context: SlideContext, placeholder?: SeenColour): Fill {
  const marks = partOf(element, 'gsLst')?.elements() ?? [];
  const stops = marks.flatMap((mark): GradientFill['s'] => {
    const seen = context.colour(mark, placeholder);
    const at = numberOf(mark.get('pos')) ?? 0;
    if (!seen) return [];
    return [seen.a === undefined ? [at, ...seen.c] : [at, ...seen.c, seen.a]];
  });
  if (stops.length < 2) return plain(context.colour(marks[0], placeholder));
  const s = stops.toSorted(([one], [other]) => one - other);
  const path = partOf(element, 'path');
  if (!path) return { grad: { a: numberOf(partOf(element, 'lin')?.get('ang')) ?? 0, s } };
  const centre = partOf(path, 'fillToRect');
  const middle = (near: string, far: string) =>
    ((numberOf(centre?.get(near)) ?? 0) + 100_000 - (numberOf(centre?.get(far)) ?? 0)) / 2;
  return { grad: { pt: true, pc: [middle('l', 'r'), middle('t', 'b')], s } };
}

function pictureFill(element: XmlElement, context: SlideContext, placeholder?: SeenColour): Fill {
  const { img, fit, ...look } = readBlip(element, context, placeholder);
  if (img === undefined) return {};
  const tile = partOf(element, 'tile');
  const crop = readCrop(element);
  if (!tile) return { imgfill: { img, ...look, ...(crop && { crop }), ...(fit && { fit }) } };
  const [sx, sy, tx, ty] = ['sx', 'sy', 'tx', 'ty'].map((name) => numberOf(tile.get(name)));
  return {
    tilefill: { img, ...look, sx: sx ?? 100_000, sy: sy ?? 100_000, tx: tx ?? 0, ty: ty ?? 0 },
  };
}

/** One colour for what cannot be drawn in several, such as a line. */
export function mainColour(
  element: XmlElement | undefined,
  context: SlideContext,
  placeholder?: SeenColour,
): SeenColour | undefined {
  switch (element?.local) {
    case 'solidFill':
      return context.colour(element, placeholder);
    case 'gradFill':
      return context.colour(middleStop(element), placeholder);
    case 'pattFill':
      return context.colour(partOf(element, 'fgClr'), placeholder);
    default:
      return undefined;
  }
}

/** The first one may be clear: many lines come out of nothing. */
function middleStop(gradient: XmlElement): XmlElement | undefined {
  const fromMiddle = (stop: XmlElement) => Math.abs((numberOf(stop.get('pos')) ?? 0) - 50_000);
  return partOf(gradient, 'gsLst')
    ?.elements()
    .toSorted((one, other) => fromMiddle(one) - fromMiddle(other))[0];
}
