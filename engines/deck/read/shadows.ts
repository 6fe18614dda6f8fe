import type { XmlElement } from '../../office/xmlNodes.ts';
import type { ShapeShadow } from '../scene.ts';
import type { SeenColour, SlideContext } from './context.ts';
import { numberOf } from './names.ts';

/** The shadows and glows in an `effectLst`; what else stands there is not drawn. */
export function readShadows(
  list: XmlElement | undefined,
  context: SlideContext,
  placeholder?: SeenColour,
): ShapeShadow[] {
  return (list?.elements() ?? []).flatMap((effect): ShapeShadow[] => {
    const seen = context.colour(effect, placeholder);
    if (!seen) return [];
    const look = { c: seen.c, ...(seen.a !== undefined && { a: seen.a }) };
    const length = (name: string) => numberOf(effect.get(name)) ?? 0;
    if (effect.local === 'glow') return [{ t: 'gl', ...look, rad: length('rad') }];
    if (effect.local !== 'outerShdw' && effect.local !== 'prstShdw') return [];
    const [blur, dist, dir] = [length('blurRad'), length('dist'), length('dir')];
    return [{ t: 'sh', ...look, blur, dist, dir }];
  });
}
