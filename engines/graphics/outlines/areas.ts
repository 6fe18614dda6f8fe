import clipping, { type MultiPolygon } from 'polygon-clipping';
import type { DvgShape } from '../scene/shapes.ts';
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
  const ways = [rings.filter(isClockwise), rings.filter((ring) => !isClockwise(ring))];
  const [there = [], back = []] = ways.map(layers);
  const differing = Array.from({ length: Math.max(there.length, back.length) }, (_, at) =>
    clipping.xor(there[at] ?? [], back[at] ?? []),
  );
  return clipping.union([], ...differing);
}

const isClockwise = (ring: Ring) => signedArea(ring) > 0;

/** What at least one ring covers, what at least two do, and so on. */
function layers(rings: readonly Ring[]): MultiPolygon[] {
  const covered: MultiPolygon[] = [];
  for (const ring of rings) {
    let rest: MultiPolygon = [[ring]];
    for (let at = 0; rest.length > 0; at += 1) {
      const layer = covered[at] ?? [];
      covered[at] = clipping.union(layer, rest);
      rest = layer.length > 0 ? clipping.intersection(layer, rest) : [];
    }
  }
  return covered;
}
