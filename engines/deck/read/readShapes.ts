import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import { fillIn, readFill } from './fills.ts';
import { elementsOf, partOf } from './names.ts';
import { spaceOf } from './place.ts';
import { readGraphic } from './readGraphic.ts';
import { readPicture } from './readPicture.ts';
import { readShape } from './readShape.ts';
import { readNames, type Surroundings } from './surroundings.ts';

/** Shapes in the order in which they are drawn, those in groups among them. */
export function readShapes(shapes: readonly XmlElement[], around: Surroundings): SceneShape[] {
  return shapes.flatMap((shape) => {
    const drawn = readOne(shape, around);
    around.context.watch?.shapes(shape, drawn);
    return drawn;
  });
}

function readOne(shape: XmlElement, around: Surroundings): SceneShape[] {
  switch (shape.local) {
    case 'sp':
    case 'cxnSp':
      return readShape(shape, around);
    case 'pic':
      return [readPicture(shape, around)];
    case 'grpSp':
      return readShapes(elementsOf(shape), inGroup(shape, around));
    case 'graphicFrame':
      return readGraphic(shape, around, readShapes);
    default:
      return [];
  }
}

function inGroup(group: XmlElement, around: Surroundings): Surroundings {
  const properties = partOf(group, 'grpSpPr');
  const own = fillIn(properties);
  const { id, link } = readNames(group, around);
  const fill = own && own.local !== 'grpFill' ? readFill(own, around.context) : around.fills.group;
  return {
    ...around,
    space: spaceOf(partOf(properties, 'xfrm'), around.space),
    groups: [...around.groups, id],
    link,
    fills: { ...around.fills, ...(fill && { group: fill }) },
  };
}
