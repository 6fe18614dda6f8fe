import { drawnObjects } from '../drawnObjects.ts';
import type { CompositionObject } from '../objects.ts';
import { drawAsked } from './drawAsked.ts';
import { drawDivider, drawIcon, drawShape, panelGround } from './drawForms.ts';
import { drawClip, drawEmbed, drawFilm, drawImage } from './drawMedia.ts';
import { drawTable } from './drawTable.ts';
import {
  drawArrows,
  drawCode,
  drawCounter,
  drawProgress,
  drawText,
  drawTooltip,
} from './drawWords.ts';
import { groupXml, type Sheet } from './sheet.ts';

/** From the back to the front, as pages draw them. */
export const drawObjects = (objects: readonly CompositionObject[], sheet: Sheet): string =>
  drawnObjects(objects, sheet.objects)
    .map((object) => drawObject(object, sheet))
    .join('');

function drawObject(object: CompositionObject, sheet: Sheet): string {
  switch (object.type) {
    // The slide has it already.
    case 'background':
      return '';
    case 'text':
      return drawText(object, sheet);
    case 'image':
      return drawImage(object, sheet);
    case 'shape':
      return drawShape(object, sheet);
    case 'icon':
      return drawIcon(object, sheet);
    case 'video':
    case 'audio':
      return drawFilm(object, sheet);
    case 'embed':
      return drawEmbed(object, sheet);
    case 'table':
      return drawTable(object, sheet);
    case 'code':
      return drawCode(object, sheet);
    case 'counter':
      return drawCounter(object, sheet);
    case 'progress':
      return drawProgress(object, sheet);
    case 'tooltip':
      return drawTooltip(object, sheet);
    case 'divider':
      return drawDivider(object, sheet);
    case 'nav_arrows':
      return drawArrows(object, sheet);
    case 'panel': {
      const inside = () => panelGround(object, sheet) + drawObjects(object.props.children, sheet);
      return groupXml(object, sheet, inside);
    }
    case 'clip_shape':
      return drawClip(object, sheet, (id) => {
        const target = sheet.objects.find((one) => one.id === id);
        // One that is cut itself would lead round in a circle.
        return target && target.type !== 'clip_shape' && target.type !== 'panel'
          ? drawObject(target, sheet)
          : '';
      });
    default:
      return drawAsked(object, sheet);
  }
}
