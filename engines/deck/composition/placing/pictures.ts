import { escapeAttribute } from '../../../office/xmlEscapes.ts';
import { sniffImage } from '../../../office/sniffImage.ts';
import { newMedia } from '../../edit/new/newShapes.ts';
import { mediaTypeOf } from '../../mediaType.ts';
import { besideDeck, referenceTo } from '../../read/references.ts';
import { cropToFit, fitXml } from '../../read/pictureFit.ts';
import { NO_FILL } from './inks.ts';
import { dataUrlBytes } from './dataUrlBytes.ts';
import {
  namesXml,
  numberOf,
  placeXml,
  RECTANGLE,
  shapeXml,
  type Drawn,
  type Framed,
  type Sheet,
} from './sheet.ts';
import { linkXml, textXml, USUAL_SIZE } from './texts.ts';

/** The element that shows a picture in a box of this size; undefined for one that cannot be had. */
export function blipFillXml(
  address: string,
  { fit, w, h }: { fit: string; w: number; h: number },
  sheet: Sheet,
  { prefix = 'a', tile = '' } = {},
): string | undefined {
  const found = sourceOf(address, sheet);
  if (!found) return undefined;
  const shown = fit === 'cover' || fit === 'contain' ? fit : undefined;
  const size = found.bytes && sniffImage(found.bytes);
  const crop = size && shown ? cropToFit(size, { w, h }, shown) : '';
  const wish = shown && !size && !tile ? fitXml(shown) : '';
  const laid = tile || `${crop}<a:stretch><a:fillRect/></a:stretch>`;
  const id = escapeAttribute(found.id);
  return `<${prefix}:blipFill><a:blip r:embed="${id}">${wish}</a:blip>${laid}</${prefix}:blipFill>`;
}

/** In the deck, or beside it: then exports bring its bytes. */
function sourceOf(address: string, sheet: Sheet): { id: string; bytes?: Uint8Array } | undefined {
  const { at, bag, options, media } = sheet;
  const path = besideDeck(address);
  const held =
    options.imageRef && path ? undefined : (bag.picture(address) ?? dataUrlBytes(address));
  if (held) {
    const part = media.get(address) ?? `ppt/media/image${media.size + 1}.${held.ext}`;
    const type = mediaTypeOf(part);
    if (type === undefined) return undefined;
    if (!media.has(address)) at.file.put(part, held.bytes, type);
    media.set(address, part);
    return { id: at.file.relate(at.part, 'image', part), bytes: held.bytes };
  }
  return path === undefined
    ? undefined
    : { id: referenceTo({ type: 'image', target: path, external: false }) };
}

export function pictureXml(
  object: Framed,
  { address, fit, alt }: { address: string; fit: string; alt: string },
  sheet: Sheet,
  { form = RECTANGLE, line = '', effects = '' }: Drawn = {},
): string {
  const { w, h } = object;
  const shown = blipFillXml(address, { fit, w, h }, sheet, { prefix: 'p' });
  if (shown === undefined) return missingPicture(object, alt || address, sheet, form);
  const names = namesXml(object, sheet, { alt });
  return `<p:pic><p:nvPicPr>${names}<p:cNvPicPr><a:picLocks noChangeAspect="1"/></p:cNvPicPr><p:nvPr/></p:nvPicPr>${shown}<p:spPr>${placeXml(object, sheet)}${form}${line}${effects}</p:spPr></p:pic>`;
}

function missingPicture(object: Framed, label: string, sheet: Sheet, form: string): string {
  const { paints, theme } = sheet;
  sheet.tell(`picture "${shortly(label)}" cannot be had: its place says what it shows`);
  const letters = {
    size: 24,
    ink: paints.ink(undefined, 'text-light'),
    font: theme.fonts.body,
    align: 'center',
  };
  return shapeXml(object, sheet, {
    form,
    alt: label,
    fill: paints.fill('var(--dv-old-surface)', object),
    text: textXml(
      [{ runs: [{ text: shortly(label) }], level: 0 }],
      letters,
      { ...object, padding: [16, 16], anchor: 'middle' },
      sheet,
    ),
  });
}

export const shortly = (text: string): string =>
  text.length > 80 ? `${text.slice(0, 79)}…` : text;

/** A film or a sound that lies beside the deck; one of the web is a link. */
export function mediaXml(
  object: Framed,
  { kind, address, alt }: { kind: 'audio' | 'video'; address: string; alt: string },
  sheet: Sheet,
): string {
  const path = besideDeck(address);
  if (path !== undefined) {
    const [x = 0, y = 0, w = 0, h = 0] = [object.x, object.y, object.w, object.h].map((one) =>
      Math.round(one * sheet.unit),
    );
    const reference = (type: string) => referenceTo({ type, target: path, external: false });
    return newMedia({
      id: numberOf(sheet, object.id),
      name: alt || object.id,
      place: { x, y, w, h },
      kind,
      link: reference(kind),
      embed: reference('media'),
    });
  }
  sheet.tell(
    `${kind} "${shortly(alt || address)}" is no file of the presentation: a link leads to it`,
  );
  return addressXml(object, address, sheet);
}

/** A button with an address on it. */
export function addressXml(
  object: Framed,
  address: string,
  sheet: Sheet,
  drawn: Drawn = {},
): string {
  const { paints, theme } = sheet;
  const link = linkXml(address, sheet);
  const said = URL.parse(address)?.href.replace(/^https?:\/\/(www\.)?/, '') ?? address;
  const letters = {
    size: USUAL_SIZE,
    ink: paints.ink(undefined, 'text-inverse'),
    font: theme.fonts.body,
    align: 'center',
  };
  const room = { w: object.w, h: object.h, padding: [16, 24], anchor: 'middle' } as const;
  return shapeXml(object, sheet, {
    ...drawn,
    link,
    fill: paints.fill('var(--dv-old-primary)', object),
    text: textXml([{ runs: [{ text: shortly(said) }], level: 0 }], letters, room, sheet),
  });
}

/** The slide's ground, and what is laid over it. */
export const groundXml = (fill: string) =>
  fill === NO_FILL ? '' : `<p:bg><p:bgPr>${fill}<a:effectLst/></p:bgPr></p:bg>`;
