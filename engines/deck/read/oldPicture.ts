import type { OfficePackage } from '../../office/officePackage.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SlideContext } from './context.ts';
import { readable } from './deckFile.ts';

export function oldPicture(object: XmlElement, context: SlideContext): string | undefined {
  const found = oldPictureOf(object, context.package, context.part);
  return found && context.within(found.drawing).picture(found.id);
}

/**
 * Until 2010, the picture of an embedded object stood in a drawing of an older kind beside the slide: that part, and the id
 * that the picture has there.
 */
export function oldPictureOf(
  object: XmlElement,
  file: OfficePackage,
  part: string,
): { drawing: string; id: string | undefined } | undefined {
  const drawing = file.related('vmlDrawing', part);
  const name = object.get('spid');
  const isIt = (one: XmlElement) =>
    one.attributes.some(({ local, value }) => /^(sp)?id$/.test(local) && value === name);
  const shape = [...(readable(file, drawing)?.all() ?? [])].find(isIt);
  const picture = shape?.elements().find(({ local }) => local === 'imagedata');
  const id = picture?.attributes.find(({ local }) => local === 'relid')?.value;
  return drawing === undefined ? undefined : { drawing, id };
}
