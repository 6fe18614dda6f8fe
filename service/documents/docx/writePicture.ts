import type { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { escapeAttribute } from '@dovrane/engines/office/xmlEscapes.ts';
import type { Picture } from '../readyPictures.ts';
import { EMU_PER_TWIP, TALLEST_PICTURE, TEXT_WIDTH } from './measures.ts';
import { BODY } from './parts.ts';

const EMU_PER_PIXEL = 9525;

/** Puts a picture into the file, and writes the run that shows it, as large as it is or as the page allows. */
export function writePicture(
  file: OfficePackage,
  { bytes, type, width, height }: Picture,
  alt: string,
): string {
  const number = 1 + file.names.filter((name) => name.startsWith('word/media/')).length;
  const part = `word/media/image${number}.${type}`;
  file.put(part, bytes, `image/${type}`);
  const id = file.relate(BODY, 'image', part);
  const scale = Math.min(
    EMU_PER_PIXEL,
    (TEXT_WIDTH * EMU_PER_TWIP) / width,
    (TALLEST_PICTURE * EMU_PER_TWIP) / height,
  );
  const [cx, cy] = [Math.round(width * scale), Math.round(height * scale)];
  const named = `id="${number}" name="image${number}" descr="${escapeAttribute(alt)}"`;
  const shape = `<pic:spPr><a:xfrm><a:off x="0" y="0"/><a:ext cx="${cx}" cy="${cy}"/></a:xfrm><a:prstGeom prst="rect"><a:avLst/></a:prstGeom></pic:spPr>`;
  const fill = `<pic:blipFill><a:blip r:embed="${id}"/><a:stretch><a:fillRect/></a:stretch></pic:blipFill>`;
  const drawn = `<pic:pic><pic:nvPicPr><pic:cNvPr ${named}/><pic:cNvPicPr/></pic:nvPicPr>${fill}${shape}</pic:pic>`;
  const locked =
    '<wp:cNvGraphicFramePr><a:graphicFrameLocks noChangeAspect="1"/></wp:cNvGraphicFramePr>';
  return `<w:r><w:drawing><wp:inline distT="0" distB="0" distL="0" distR="0"><wp:extent cx="${cx}" cy="${cy}"/><wp:docPr ${named}/>${locked}<a:graphic><a:graphicData uri="http://schemas.openxmlformats.org/drawingml/2006/picture">${drawn}</a:graphicData></a:graphic></wp:inline></w:drawing></w:r>`;
}
