import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SceneChart, SceneShape } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { readable } from '../deckFile.ts';
import { elementsOf, numberOf, partOf } from '../names.ts';
import { readFrame, type Space } from '../place.ts';
import type { Surroundings } from '../surroundings.ts';

type ReadShapes = (shapes: readonly XmlElement[], around: Surroundings) => SceneShape[];

/** Lines and texts that somebody drew on a chart of this size; their places count from its corner. */
export function drawnOnChart(
  chart: string,
  size: { w: number; h: number },
  context: SlideContext,
  readShapes: ReadShapes,
): SceneShape[] {
  const part = context.package.related('chartUserShapes', chart);
  if (part === undefined) return [];
  const around = {
    context: context.within(part),
    groups: [],
    fills: {},
    hidden: new Set<number>(),
  };
  return elementsOf(readable(context.package, part)).flatMap((anchor) =>
    readShapes(elementsOf(anchor), { ...around, space: spaceOf(anchor, size) }),
  );
}

/** The place and the height of a plot on which somebody drew, where the file tells: their lines meet its values. */
export function scaleUnder(
  chart: string,
  { series, stack }: SceneChart,
  context: SlideContext,
): Pick<SceneChart, 'plot' | 'top'> {
  const space = readable(context.package, chart);
  const area = partOf(partOf(space, 'chart'), 'plotArea');
  const layout = partOf(partOf(area, 'layout'), 'manualLayout');
  const said = (name: string) => numberOf(partOf(layout, name)?.get('val'));
  const [x, y, w, h] = [said('x'), said('y'), said('w'), said('h')];
  const isInner = partOf(layout, 'layoutTarget')?.get('val') === 'inner';
  const values = series.flatMap(({ vals }) => vals);
  const [least, most] = [Math.min(...values), Math.max(...values)];
  // Programs begin the scale elsewhere than at 0 when all values are alike.
  const isUsual = !stack && least >= 0 && least < (5 / 6) * most;
  if (!isInner || !isUsual || x === undefined || y === undefined || !w || !h) return {};
  const axis = elementsOf(area).find(({ local }) => local === 'valAx');
  const top = numberOf(partOf(partOf(axis, 'scaling'), 'max')?.get('val')) ?? roundTop(most);
  return { plot: { x, y, w, h }, top };
}

/** Where office programs end a scale by themselves. */
function roundTop(most: number): number {
  const high = 1.05 * most;
  const power = 10 ** Math.floor(Math.log10(high / 7));
  const step = power * ([1, 2, 5].find((round) => round * power >= high / 7) ?? 10);
  return step * Math.ceil(high / step);
}

/** Where it stands is said in shares of the chart, which may have another size since the shape said its own. */
function spaceOf(anchor: XmlElement, size: { w: number; h: number }): Space {
  const at = (corner: string, axis: 'x' | 'y') =>
    (numberOf(partOf(partOf(anchor, corner), axis)?.text) ?? 0) * (axis === 'x' ? size.w : size.h);
  const [x, y] = [at('from', 'x'), at('from', 'y')];
  const extent = partOf(anchor, 'ext');
  const w = numberOf(extent?.get('cx')) ?? at('to', 'x') - x;
  const h = numberOf(extent?.get('cy')) ?? at('to', 'y') - y;
  const transform = [...anchor.all()].find(({ local }) => local === 'xfrm');
  const own = readFrame(transform) ?? { x, y, w, h };
  const [across, down] = [own.w ? w / own.w : 1, own.h ? h / own.h : 1];
  return (inner) => ({
    ...inner,
    x: x + (inner.x - own.x) * across,
    y: y + (inner.y - own.y) * down,
    w: inner.w * across,
    h: inner.h * down,
  });
}
