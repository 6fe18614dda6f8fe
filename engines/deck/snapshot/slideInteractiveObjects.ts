import { blockOf, type Block } from '../../lessons/blocks/block.ts';
import { recordIn, textIn } from '../../lessons/kinds/members.ts';
import type { Place, SlideScene } from '../scene.ts';
import { listIn } from './readJson.ts';

/** Something on a slide that asks, shows or does something, at the place of the shape that carries it. */
export interface SlideBlock extends Block, Place {
  link: string;
}

/** The blocks of a slide, out of the list of the whole deck. */
export function slideInteractiveObjects(
  objectsJson: string,
  scene: Pick<SlideScene, 'shapes'>,
  slideUid: string,
): SlideBlock[] {
  return listIn(objectsJson).flatMap((data): SlideBlock[] => {
    const link = textIn(recordIn(data)['link']);
    const block = blockOf(data);
    if (link === '' || block.id === '') return [];
    const cut = link.lastIndexOf('/');
    // A link that names no slide belongs to every one that has such a shape.
    if (cut >= 0 && link.slice(0, cut) !== slideUid) return [];
    const shape = scene.shapes.find(({ id }) => String(id) === link.slice(cut + 1));
    if (shape?.x === undefined || shape.y === undefined) return [];
    const { x, y, w = 0, h = 0 } = shape;
    return [{ ...block, link, x, y, w, h }];
  });
}
