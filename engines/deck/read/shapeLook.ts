import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import type { SlideContext } from './context.ts';
import { fillIn, readFill, type Fill } from './fills.ts';
import { isOn, numberOf, partOf } from './names.ts';
import { nearest } from './nearest.ts';
import { readOutline } from './outline.ts';
import { readShadows } from './shadows.ts';

/** Fills that a shape shares with what is around or behind it. */
export interface SharedFills {
  group?: Fill;
  slide?: Fill;
}

type Look = Fill & Pick<SceneShape, 'line' | 'fx'>;

/**
 * Fill, outline and shadow of a shape, from the nearest properties that say something of each; what none of them says
 * comes from the theme, as far as the shape's style refers to it. Of fills, the style comes before the layout.
 */
export function readLook(
  shape: XmlElement,
  properties: readonly (XmlElement | undefined)[],
  context: SlideContext,
  shared: SharedFills,
): Look {
  const { theme } = context;
  const styled = (name: string, list: readonly XmlElement[]) => {
    const reference = partOf(partOf(shape, 'style'), name);
    const at = numberOf(reference?.get('idx')) ?? 0;
    return { element: list[at - 1], colour: context.colour(reference) };
  };
  const themeFill = styled('fillRef', theme.fills);
  const themeLine = styled('lnRef', theme.lines);
  const themeEffect = styled('effectRef', theme.effects);
  const lines = [...properties.map((one) => partOf(one, 'ln')), themeLine.element];
  const line = readOutline(lines, context, themeLine.colour);
  const effects =
    nearest(properties, (one) => partOf(one, 'effectLst')) ??
    partOf(themeEffect.element, 'effectLst');
  const fx = readShadows(effects, context, themeEffect.colour);
  const fill = (): Fill | undefined => {
    if (isOn(shape.get('useBgFill'))) return shared.slide;
    // What is laid over a fill mostly gives a faint texture its colours: these are what one sees.
    const [itself, ...above] = properties;
    const own =
      fillIn(partOf(effects, 'fillOverlay')) ??
      fillIn(itself) ??
      // Its own style is nearer than its layout.
      (themeFill.element ? undefined : nearest(above, fillIn));
    if (own?.local === 'grpFill') return shared.group;
    if (own) return readFill(own, context);
    return readFill(themeFill.element, context.within(theme.part), themeFill.colour);
  };
  return {
    ...fill(),
    ...(line && { line }),
    ...(fx.length > 0 && { fx }),
  };
}
