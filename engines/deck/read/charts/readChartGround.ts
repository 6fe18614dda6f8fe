import type { SceneShape } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { readable } from '../deckFile.ts';
import { fillIn, readFill } from '../fills.ts';
import { partOf } from '../names.ts';

/** What a chart stands on: its own ground, else the picture behind its values. */
export function readChartGround(part: string, context: SlideContext): Partial<SceneShape> {
  const space = readable(context.package, part);
  const [own, behind] = [space, partOf(partOf(space, 'chart'), 'plotArea')].map((one) =>
    fillIn(partOf(one, 'spPr')),
  );
  const isOwn = own !== undefined && own.local !== 'noFill';
  const fill = isOwn ? own : behind?.local === 'blipFill' ? behind : undefined;
  return fill ? { geom: 'rect', ...readFill(fill, context) } : {};
}
