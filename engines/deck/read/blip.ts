import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Recolouring, SceneShape } from '../scene.ts';
import type { SeenColour, SlideContext } from './context.ts';
import { R } from '../../office/names.ts';
import { numberOf, partOf } from './names.ts';
import { fitOf, type PictureFit } from './pictureFit.ts';

/** The picture that a `blip` names, and what is done to its colours. */
export function readBlip(
  holder: XmlElement | undefined,
  context: SlideContext,
  placeholder?: SeenColour,
): { img?: string; a?: number; recolour?: Recolouring[]; fit?: PictureFit } {
  const blip = partOf(holder, 'blip');
  // Beside an SVG file stands a picture for older programs, which some writers leave to be a sign that one is missing.
  const drawing = [...(blip?.all() ?? [])].find(({ local }) => local === 'svgBlip');
  const img = context.picture(drawing?.get('embed', R)) ?? context.picture(blip?.get('embed', R));
  const seen = numberOf(partOf(blip, 'alphaModFix')?.get('amt'));
  const recolour =
    blip?.elements().flatMap((effect) => recolouring(effect, context, placeholder)) ?? [];
  const fit = fitOf(blip);
  return {
    ...(img !== undefined && { img }),
    ...(seen !== undefined && seen < 100_000 && { a: Math.max(0, seen) }),
    ...(recolour.length > 0 && { recolour }),
    ...(fit && { fit }),
  };
}

function recolouring(
  effect: XmlElement,
  context: SlideContext,
  placeholder?: SeenColour,
): Recolouring[] {
  const colour = (element: XmlElement | undefined) => context.colour(element, placeholder);
  switch (effect.local) {
    case 'grayscl':
      return [{ k: 'gray' }];
    case 'biLevel':
      return [{ k: 'bi', t: numberOf(effect.get('thresh')) ?? 50_000 }];
    case 'duotone': {
      const [dark, light] = effect.elements().map((one) => colour(one)?.c);
      return dark && light ? [{ k: 'duo', c: [dark, light] }] : [];
    }
    case 'clrChange': {
      const [from, to] = ['clrFrom', 'clrTo'].map((name) => colour(partOf(effect, name)));
      if (!from || !to) return [];
      const ignoresSeen = ['0', 'false'].includes(effect.get('useA') ?? '');
      const ta = to.a ?? 100_000;
      return [{ k: 'chg', from: from.c, to: to.c, ta, ...(ignoresSeen && { ua: 0 }) }];
    }
    default:
      return [];
  }
}

/** What of a picture is cut off at its sides, as shares of it; below 0 it doesn't reach the side of its shape. */
export function readCrop(holder: XmlElement | undefined): SceneShape['crop'] {
  const [l, r] = cutSides(holder, 'l', 'r');
  const [t, b] = cutSides(holder, 't', 'b');
  return [l, t, r, b].some((side) => side !== 0) ? { l, t, r, b } : undefined;
}

/** A file may cut the picture, and lay what is left of it beyond the sides of its shape. */
function cutSides(holder: XmlElement | undefined, near: string, far: string): [number, number] {
  const laid = partOf(partOf(holder, 'stretch'), 'fillRect');
  const [before = 0, after = 0, start = 0, end = 0] = [partOf(holder, 'srcRect'), laid].flatMap(
    (rectangle) => [near, far].map((side) => numberOf(rectangle?.get(side)) ?? 0),
  );
  const [left, room] = [WHOLE - before - after, WHOLE - start - end];
  // Nothing would be seen of the picture: the file is wrong.
  if (left <= 0 || room <= 0) return [0, 0];
  return [Math.round(before - (start * left) / room), Math.round(after - (end * left) / room)];
}

const WHOLE = 100_000;
