import clipping, { type MultiPolygon } from 'polygon-clipping';
import type { Box, DvgShape } from '../scene/shapes.ts';
import { boxOfPoints } from '../shapes/bounds.ts';
import { shapePolygons, signedArea, type Ring } from './rings.ts';

/** What a shape covers, with its islands and holes as they look. */
export function areaOf(shape: DvgShape): MultiPolygon {
  const rings = shapePolygons(shape);
  const isEvenOdd = shape.kind === 'path' && shape.fillRule === 'evenodd';
  return isEvenOdd || rings.length < 2 ? alternating(rings) : wound(rings);
}

/** Each further outline around a place turns it from filled to empty, and back. */
function alternating(rings: readonly Ring[]): MultiPolygon {
  const [first, ...others] = rings.map((ring) => [ring]);
  return first ? clipping.xor(first, ...others) : [];
}

/** A place is empty where as many outlines run around it one way as the other. */
function wound(rings: readonly Ring[]): MultiPolygon {
  const there = layers(rings.filter(isClockwise));
  const back = layers(rings.filter((ring) => !isClockwise(ring)));
  const differing = Array.from({ length: Math.max(there.length, back.length) }, (_, at) => {
    const [one, other] = [there[at], back[at]];
    return one && other ? clipping.xor(one, other) : (one ?? other ?? []);
  });
  const [first = [], ...others] = differing;
  return others.length > 0 ? clipping.union(first, ...others) : first;
}

const isClockwise = (ring: Ring) => signedArea(ring) > 0;

/** What at least one ring covers, what at least two do, and so on. */
function layers(rings: readonly Ring[]): MultiPolygon[] {
  const covered: MultiPolygon[] = [];
  for (const apart of sheets(rings)) {
    let rest = apart;
    for (let at = 0; rest.length > 0; at += 1) {
      const layer = covered[at];
      covered[at] = layer ? clipping.union(layer, rest) : rest;
      rest = layer ? clipping.intersection(layer, rest) : [];
    }
  }
  return covered;
}

/** Rings that stand beside each other, as the letters of a word do, are one area without any work. */
function sheets(rings: readonly Ring[]): MultiPolygon[] {
  const found: { boxes: Box[]; area: MultiPolygon }[] = [];
  for (const ring of rings) {
    const box = boxOfPoints(ring.map(([x, y]) => ({ x, y })));
    let sheet = found.find(({ boxes }) => !boxes.some((other) => isTouching(box, other)));
    if (!sheet) found.push((sheet = { boxes: [], area: [] }));
    sheet.boxes.push(box);
    sheet.area.push([ring]);
  }
  return found.map(({ area }) => area);
}

const isTouching = (one: Box, other: Box) =>
  one.x <= other.x + other.w &&
  other.x <= one.x + one.w &&
  one.y <= other.y + other.h &&
  other.y <= one.y + one.h;
