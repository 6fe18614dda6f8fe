import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape, SlideScene } from '../scene.ts';
import type { SlideContext } from './context.ts';
import { fillIn, readFill, type Fill } from './fills.ts';
import { numberOf, partOf } from './names.ts';

/** A slide, its layout or its master. */
export interface ReadPart {
  root: XmlElement | undefined;
  context: SlideContext;
}

/** What the slide stands on: its own background, or that of the nearest part behind it that has one. */
export function readBackground(parts: readonly ReadPart[]): Fill {
  for (const { root, context } of parts) {
    const background = partOf(partOf(root, 'cSld'), 'bg');
    const own = partOf(background, 'bgPr');
    if (own) return readFill(fillIn(own), context);
    const reference = partOf(background, 'bgRef');
    if (reference) return themeFill(reference, context);
  }
  return {};
}

/** The theme's backgrounds are counted from 1001, its fills from 1. */
function themeFill(reference: XmlElement, context: SlideContext): Fill {
  const { backgrounds, fills, part } = context.theme;
  const at = numberOf(reference.get('idx')) ?? 0;
  const element = at > 1000 ? backgrounds[at - 1001] : fills[at - 1];
  return readFill(element, context.within(part), context.colour(reference));
}

type Ground = Pick<SlideScene, 'bg' | 'bggrad' | 'bgpat' | 'bgimg'>;

/** As a scene has it. What a background alone cannot say, such as tiles, is a shape as large as the slide. */
export function groundOf(fill: Fill, [w, h]: [number, number]): Ground & { cover?: SceneShape } {
  const { imgfill, tilefill } = fill;
  if (imgfill?.fit) {
    const { img, fit, a: ia } = imgfill;
    return {
      cover: { id: 0, x: 0, y: 0, w, h, geom: 'rect', img, fit, ...(ia !== undefined && { ia }) },
    };
  }
  if (tilefill || imgfill?.a !== undefined || imgfill?.recolour || imgfill?.crop) {
    return { cover: { id: 0, x: 0, y: 0, w, h, geom: 'rect', ...fill } };
  }
  return {
    ...(fill.fill && { bg: fill.fill }),
    ...(fill.grad && { bggrad: fill.grad }),
    ...(fill.pat && { bgpat: fill.pat }),
    ...(imgfill && { bgimg: imgfill.img }),
  };
}
