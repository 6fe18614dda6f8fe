import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import { diagramShapes } from './charts/diagramShapes.ts';
import { drawnOnChart, scaleUnder } from './charts/drawnOnChart.ts';
import { readChart } from './charts/readChart.ts';
import { readChartGround } from './charts/readChartGround.ts';
import type { SlideContext } from './context.ts';
import { unlessBroken } from './deckFile.ts';
import { R } from '../../office/names.ts';
import { elementsOf, partOf } from './names.ts';
import { oldPicture } from './oldPicture.ts';
import { placeOf, readFrame, type Frame, type Space } from './place.ts';
import { readPicture } from './readPicture.ts';
import { readNames, type Surroundings } from './surroundings.ts';
import { readTable } from './tables/readTable.ts';

type ReadShapes = (shapes: readonly XmlElement[], around: Surroundings) => SceneShape[];

/** A table, a chart, a diagram or an object of another program. */
export function readGraphic(
  graphic: XmlElement,
  around: Surroundings,
  readShapes: ReadShapes,
): SceneShape[] {
  const frame = readFrame(partOf(graphic, 'xfrm')) ?? NOWHERE;
  const [shown] = elementsOf(partOf(partOf(graphic, 'graphic'), 'graphicData'));
  const names = readNames(graphic, around);
  const { id, groups, link, locked } = names;
  const place = placeOf(around.space(frame));
  const read = unlessBroken(() => {
    switch (shown?.local) {
      case 'tbl':
        return readTable(graphic, place, around.context).map((cell) => ({
          ...cell,
          ...(groups && { groups }),
          ...(link && { link }),
          ...(locked && { locked }),
        }));
      case 'chart': {
        const chart = chartOf(shown, place, around.context, readShapes);
        return chart && [{ ...names, ...place, ...chart }];
      }
      case 'relIds':
        return diagramIn(
          graphic,
          frame,
          { ...around, link, groups: [...around.groups, id] },
          readShapes,
        );
      case 'oleObj': {
        const picture = objectPicture(shown, around);
        return picture && [{ ...picture, ...names, ...place }];
      }
      default:
        return undefined;
    }
  });
  return read ?? [{ ...names, ...place, unsupported: shown?.get('name') ?? names.name ?? '' }];
}

const NOWHERE: Frame = { x: 0, y: 0, w: 0, h: 0, rot: 0, fliph: false, flipv: false };

function chartOf(
  shown: XmlElement,
  size: { w: number; h: number },
  context: SlideContext,
  readShapes: ReadShapes,
) {
  const part = context.target(shown.get('id', R));
  if (!part || part.external) return undefined;
  const within = context.within(part.target);
  const chart = readChart(part.target, within);
  const drawn = chart && drawnOnChart(part.target, size, context, readShapes);
  return (
    chart && {
      ...readChartGround(part.target, within),
      chart,
      ...(drawn?.length && {
        chart: { ...chart, ...scaleUnder(part.target, chart, within) },
        drawn,
      }),
    }
  );
}

function diagramIn(
  graphic: XmlElement,
  frame: Frame,
  around: Surroundings,
  readShapes: ReadShapes,
): SceneShape[] | undefined {
  const diagram = diagramShapes(graphic, around.context);
  const context = diagram && around.context.within(diagram.part);
  // They stand in the frame as they are.
  const space: Space = (inner) =>
    around.space({ ...inner, x: inner.x + frame.x, y: inner.y + frame.y });
  const drawn = context && readShapes(elementsOf(diagram.tree), { ...around, context, space });
  // Some programs leave the drawing empty.
  return drawn?.length ? drawn : undefined;
}

/** How an object of another program looked when it was last seen there. */
function objectPicture(object: XmlElement, around: Surroundings): Partial<SceneShape> | undefined {
  const picture = elementsOf(object).find(({ local }) => local === 'pic');
  const read = picture && readPicture(picture, around);
  if (read?.img !== undefined) return read;
  const img = oldPicture(object, around.context);
  return img === undefined ? undefined : { geom: 'rect', img };
}
