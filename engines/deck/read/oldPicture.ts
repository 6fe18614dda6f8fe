import type { OfficePackage } from '../../office/officePackage.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import type { SlideContext } from './context.ts';
import { readable } from './deckFile.ts';

export function oldPicture(object: XmlElement, context: SlideContext): string | undefined {
  const found = oldPictureOf(object, context.package, context.part);
  return found && context.within(found.drawing).picture(found.id);
}

/** A player or button of that time: its drawing also says where it stands. */
export function oldControl(control: XmlElement, context: SlideContext): SceneShape | undefined {
  const shape = drawnOf(control, context.package, context.part)?.shape;
  const style = new Map(
    (shape?.get('style') ?? '').split(';').map((one) => {
      const [name = '', value = ''] = one.split(':');
      return [name.trim(), value.trim()];
    }),
  );
  const [x, y, w, h] = ['left', 'top', 'width', 'height'].map((name) => {
    const value = style.get(name);
    return value?.endsWith('pt') ? Math.round(Number.parseFloat(value) * EMU_TO_POINT) : undefined;
  });
  if (x === undefined || y === undefined || !w || !h) return undefined;
  const img = oldPicture(control, context);
  const name = control.get('name') ?? '';
  const shown = img === undefined ? { unsupported: name } : { img };
  return { id: Number(control.get('spid')) || 0, name, x, y, w, h, geom: 'rect', ...shown };
}
const EMU_TO_POINT = 12_700;

/**
 * Until 2010, the picture of an embedded object stood in a drawing of an older kind beside the slide: that part, and the id
 * that the picture has there.
 */
export function oldPictureOf(
  object: XmlElement,
  file: OfficePackage,
  part: string,
): { drawing: string; id: string | undefined } | undefined {
  const found = drawnOf(object, file, part);
  const picture = found?.shape?.elements().find(({ local }) => local === 'imagedata');
  const id = picture?.attributes.find(({ local }) => local === 'relid')?.value;
  return found && { drawing: found.drawing, id };
}

function drawnOf(object: XmlElement, file: OfficePackage, part: string) {
  const drawing = file.related('vmlDrawing', part);
  const name = object.get('spid') ?? '';
  // Controls only have its number.
  const names = [name, `_x0000_s${name}`];
  const isIt = (one: XmlElement) =>
    one.attributes.some(({ local, value }) => /^(sp)?id$/.test(local) && names.includes(value));
  const shape = [...(readable(file, drawing)?.all() ?? [])].find(isIt);
  return drawing === undefined ? undefined : { drawing, shape };
}
