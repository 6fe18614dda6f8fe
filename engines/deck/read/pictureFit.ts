import type { XmlElement } from '../../office/xmlNodes.ts';
import { partOf } from './names.ts';

export type PictureFit = 'cover' | 'contain';

/** Says how a picture fills its box, for as long as nobody knows how large it is. */
const FIT = 'urn:dovrane:fit';

export const fitXml = (fit: PictureFit): string =>
  `<a:extLst><a:ext uri="${FIT}"><fit xmlns="${FIT}" val="${fit}"/></a:ext></a:extLst>`;

const wishIn = (blip: XmlElement | undefined) =>
  partOf(blip, 'extLst')
    ?.elements()
    .find((one) => one.get('uri') === FIT);

export function fitOf(blip: XmlElement | undefined): PictureFit | undefined {
  const said = wishIn(blip)?.elements()[0]?.get('val');
  return said === 'cover' || said === 'contain' ? said : undefined;
}

/** Of the element that holds the picture. */
export function dropFit(blip: XmlElement): void {
  const [list, wish] = [partOf(blip, 'extLst'), wishIn(blip)];
  if (wish) list?.remove(wish);
  if (list?.elements().length === 0) blip.remove(list);
}

/** What is cut off at each side, or left free, for a picture to keep its proportions. */
export function cropOf(
  { width, height }: { width: number; height: number },
  { w, h }: { w: number; h: number },
  fit: PictureFit,
): { across: number; down: number } {
  const scale = (fit === 'cover' ? Math.max : Math.min)(w / width, h / height);
  const side = (room: number, length: number) =>
    Math.round((1 - room / (length * scale)) * 50_000) || 0;
  return { across: side(w, width), down: side(h, height) };
}

export function cropToFit(...given: Parameters<typeof cropOf>): string {
  const { across, down } = cropOf(...given);
  return across === 0 && down === 0
    ? ''
    : `<a:srcRect l="${across}" t="${down}" r="${across}" b="${down}"/>`;
}
