import type svgpath from 'svgpath';
import type { Box, Point } from '../scene/shapes.ts';
import { boxOfPoints } from '../shapes/bounds.ts';

/** A box that surely holds a path of absolute commands: the handles of its curves count too. */
export function pathDataBounds(path: ReturnType<typeof svgpath>): Box {
  const points: Point[] = [];
  path.iterate((segment, _at, x, y) => {
    points.push({ x, y });
    const [command, ...numbers] = segment;
    if (command === 'H') points.push({ x: numbers[0] ?? x, y });
    else if (command === 'V') points.push({ x, y: numbers[0] ?? y });
    else {
      const places = command === 'A' ? numbers.slice(5) : numbers;
      for (let at = 0; at + 1 < places.length; at += 2) {
        points.push({ x: places[at] ?? x, y: places[at + 1] ?? y });
      }
    }
  });
  return boxOfPoints(points.filter(({ x, y }) => Number.isFinite(x) && Number.isFinite(y)));
}
