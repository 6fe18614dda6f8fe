import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneLink, SceneShape } from '../scene.ts';
import type { SlideContext } from './context.ts';
import { isOn, partOf } from './names.ts';
import type { Space } from './place.ts';
import { namesOf } from './placeholders.ts';
import type { SharedFills } from './shapeLook.ts';

/** What surrounds a shape in its tree. */
export interface Surroundings {
  context: SlideContext;
  space: Space;
  /** Ids of the groups around it, the innermost last. */
  groups: readonly number[];
  /** Where the nearest of them leads that has a link. */
  link?: SceneLink | undefined;
  fills: SharedFills;
  /** Takes the ids of what is not drawn. */
  hidden: Set<number>;
}

/** What every kind of shape says of itself. */
export function readNames(
  shape: XmlElement,
  { context, groups, hidden, link: around }: Surroundings,
): Pick<SceneShape, 'id' | 'name' | 'alt' | 'link' | 'groups' | 'locked'> {
  const names = partOf(namesOf(shape), 'cNvPr');
  const id = Number(names?.get('id')) || 0;
  if (isOn(names?.get('hidden'))) hidden.add(id);
  const name = names?.get('name');
  const alt = names?.get('descr') || names?.get('title');
  const link = context.link(partOf(names, 'hlinkClick')) ?? around;
  // What may not be done to it stands in an element whose name depends on the kind of shape.
  const locks = namesOf(shape)
    ?.elements()
    .flatMap((one) => one.elements())
    .find(({ local }) => local.endsWith('Locks'));
  return {
    id,
    ...(name && { name }),
    ...(alt && { alt }),
    ...(isOn(locks?.get('noMove')) && { locked: 1 as const }),
    ...(link && { link }),
    ...(groups.length > 0 && { groups: [...groups] }),
  };
}
