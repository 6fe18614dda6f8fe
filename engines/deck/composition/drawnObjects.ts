import type { CompositionObject } from './objects.ts';

/**
 * What stands on a slide or in a panel by itself, from the back to the front. A picture that is seen through a clip
 * shape is drawn there only, except when the shape stands within it.
 */
export function drawnObjects(
  objects: readonly CompositionObject[],
  allObjects: readonly CompositionObject[] = objects,
): CompositionObject[] {
  const elsewhere = clippedIn(allObjects, []);
  return objects.filter(({ id }) => !elsewhere.has(id)).toSorted((a, b) => depthOf(a) - depthOf(b));
}

const depthOf = ({ type, z }: CompositionObject) => (type === 'background' ? -Infinity : z);

function clippedIn(objects: readonly CompositionObject[], around: readonly string[]): Set<string> {
  const found = objects.flatMap((object) => {
    const within = [...around, object.id];
    if (object.type === 'panel') return [...clippedIn(object.props.children, within)];
    const target = object.type === 'clip_shape' ? object.props.targetId : undefined;
    return target === undefined || within.includes(target) ? [] : target;
  });
  return new Set(found);
}
