import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SlideContext } from './context.ts';
import { readable } from './deckFile.ts';

/** Until 2010, the picture of an embedded object stood in a drawing of an older kind beside the slide. */
export function oldPicture(object: XmlElement, context: SlideContext): string | undefined {
  const { package: file, part } = context;
  const drawing = file.related('vmlDrawing', part);
  const name = object.get('spid');
  const isIt = (one: XmlElement) =>
    one.attributes.some(({ local, value }) => /^(sp)?id$/.test(local) && value === name);
  const shape = [...(readable(file, drawing)?.all() ?? [])].find(isIt);
  const picture = shape?.elements().find(({ local }) => local === 'imagedata');
  const id = picture?.attributes.find(({ local }) => local === 'relid')?.value;
  return drawing && context.within(drawing).picture(id);
}
