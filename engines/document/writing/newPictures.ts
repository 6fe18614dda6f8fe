import { crc32 } from '../../office/crc32.ts';
import { A, PIC, R, WP } from '../../office/names.ts';
import type { OfficePackage } from '../../office/officePackage.ts';
import { parseXml } from '../../office/parseXml.ts';
import { escapeAttribute } from '../../office/xmlEscapes.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { EMU_TO_PIXEL, W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';
import { thingSign } from './heldText.ts';
import { spansBeside } from './newNotes.ts';
import { NEW } from './sectionNow.ts';
import type { Writer } from './writer.ts';

// A picture that people put in is a node of its own, "m…", which has its bytes. The text that it stands in holds a sign
// with that name, and with all that its drawing says.

/** A picture for a text. */
export interface NewPicture {
  bytes: Uint8Array;
  /** As names of files end: "png". */
  kind: string;
  /** In pixels. */
  width: number;
  height: number;
  /** For those who do not see it. */
  alt: string;
  /** How much of each side is cut off, as a share of the picture: left, top, right, bottom. */
  crop?: readonly number[] | undefined;
}

/** The property of its node. */
export const BYTES = 'bytes';
export const newPictureId = () => `m${crypto.randomUUID().replaceAll('-', '')}`;
const isPicture = (sign: string) => sign.startsWith('m');

/** Within as many spans as the letters that look like another sign. */
export const pictureSign = (id: string, picture: NewPicture, beside: string) => {
  const { kind, width, height, crop = [], alt } = picture;
  const said = [id, kind, width, height, crop.join(' '), encodeURIComponent(alt)];
  return thingSign(`${said.join('|')}@${beside}`);
};

type PieceOf = (sign: string) => Piece | undefined;

/** The pieces that such signs name, in one document. */
export function piecesOfPictures(pieceOf: PieceOf): PieceOf {
  const pieces = new Map<string, Piece>();
  return (sign) => {
    if (!isPicture(sign)) return undefined;
    const known = pieces.get(sign);
    if (known) return known;
    const [said = '', beside = ''] = sign.split('@');
    const piece = {
      text: '',
      thing: drawingOf(said),
      look: -1,
      within: spansBeside(pieceOf, beside),
      run: PLAIN,
    };
    pieces.set(sign, piece);
    return piece;
  };
}

const PLAIN = new XmlElement(W, 'r');

/** Until it is saved, its name stands in the place of a relationship. */
function drawingOf(said: string): XmlElement {
  const [id = '', kind = '', width, height, crop = '', alt = ''] = said.split('|');
  const [cx, cy] = [width, height].map((pixels) => Math.round(Number(pixels) * EMU_TO_PIXEL));
  const number = crc32(new TextEncoder().encode(id)) & 0x7fffffff || 1;
  const sides = crop.split(' ').map((share) => Math.round(Number(share) * 100_000));
  const [l, t, r, b] = sides;
  const cut = crop && `<a:srcRect l="${l}" t="${t}" r="${r}" b="${b}"/>`;
  const about = escapeAttribute(decodeURIComponent(alt));
  const { root } = parseXml(
    `<w:drawing xmlns:w="${W}" xmlns:wp="${WP}" xmlns:a="${A}" xmlns:pic="${PIC}" xmlns:r="${R}">` +
      `<wp:inline distT="0" distB="0" distL="0" distR="0"><wp:extent cx="${cx}" cy="${cy}"/>` +
      `<wp:docPr id="${number}" name="${id}" descr="${about}"/>` +
      '<wp:cNvGraphicFramePr><a:graphicFrameLocks noChangeAspect="1"/></wp:cNvGraphicFramePr>' +
      `<a:graphic><a:graphicData uri="${PIC}"><pic:pic>` +
      `<pic:nvPicPr><pic:cNvPr id="${number}" name="${id}.${kind}"/><pic:cNvPicPr/></pic:nvPicPr>` +
      `<pic:blipFill><a:blip r:embed="${NEW}${id}.${kind}"/>${cut}<a:stretch><a:fillRect/></a:stretch></pic:blipFill>` +
      `<pic:spPr><a:xfrm><a:off x="0" y="0"/><a:ext cx="${cx}" cy="${cy}"/></a:xfrm>` +
      '<a:prstGeom prst="rect"><a:avLst/></a:prstGeom></pic:spPr>' +
      '</pic:pic></a:graphicData></a:graphic></wp:inline></w:drawing>',
  );
  return root;
}

/** Answers the bytes of new pictures, by the names that stand in the place of their relationships. */
export function newPictures(get: (id: string) => Readonly<Record<string, unknown>>) {
  const known = new Map<string, Uint8Array>();
  return (name: string): Uint8Array | undefined => {
    if (!name.startsWith(`${NEW}m`)) return undefined;
    const before = known.get(name);
    const held = before ?? get(name.slice(NEW.length).split('.')[0] ?? '')[BYTES];
    if (!(held instanceof Uint8Array)) return undefined;
    known.set(name, held);
    return held;
  };
}

/** Gives new pictures a part of their own in the saved file. */
export function picturesToSave({ now, opened }: Writer, saved: OfficePackage) {
  const { main } = opened.file;
  const folder = `${main.slice(0, main.lastIndexOf('/') + 1)}media/`;
  const name = new RegExp(`"(${NEW}(m[^"]+))"`, 'g');
  return (part: string, text: string): string => {
    if (!text.includes(`"${NEW}m`)) return text;
    const ids = new Map<string, string>();
    return text.replaceAll(name, (_, whole: string, file: string) => {
      const target = folder + file;
      const bytes = now.newPicture(whole);
      if (!saved.has(target)) saved.put(target, bytes ?? new Uint8Array(), typeOf(file));
      const id = ids.get(file) ?? saved.relate(part, 'image', target);
      ids.set(file, id);
      return `"${id}"`;
    });
  };
}

const typeOf = (file: string) => {
  const kind = file.split('.').at(-1) ?? '';
  return `image/${{ jpg: 'jpeg', emf: 'x-emf', wmf: 'x-wmf' }[kind] ?? kind}`;
};
