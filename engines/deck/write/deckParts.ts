import type { OfficePackage } from '../../office/officePackage.ts';
import { A, R } from '../../office/names.ts';
import { P } from '../read/names.ts';

const OPEN = 'application/vnd.openxmlformats-officedocument';

/** The kinds of parts that a deck is made of. */
const TYPES = {
  presentation: `${OPEN}.presentationml.presentation.main+xml`,
  slideMaster: `${OPEN}.presentationml.slideMaster+xml`,
  slideLayout: `${OPEN}.presentationml.slideLayout+xml`,
  slide: `${OPEN}.presentationml.slide+xml`,
  notesMaster: `${OPEN}.presentationml.notesMaster+xml`,
  notesSlide: `${OPEN}.presentationml.notesSlide+xml`,
  tableStyles: `${OPEN}.presentationml.tableStyles+xml`,
  theme: `${OPEN}.theme+xml`,
  themeOverride: `${OPEN}.themeOverride+xml`,
  chart: `${OPEN}.drawingml.chart+xml`,
  workbook: `${OPEN}.spreadsheetml.sheet`,
  properties: 'application/vnd.openxmlformats-package.core-properties+xml',
} as const;

/** What is written once fits into every part that declares these names. */
export const NAMESPACES = `xmlns:a="${A}" xmlns:r="${R}" xmlns:p="${P}"`;

export function putXml(
  file: OfficePackage,
  part: string,
  type: keyof typeof TYPES,
  xml: string,
): void {
  const text = `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n${xml}`;
  putBytes(file, part, type, new TextEncoder().encode(text));
}

export const putBytes = (
  file: OfficePackage,
  part: string,
  type: keyof typeof TYPES,
  bytes: Uint8Array,
): void => file.put(part, bytes, TYPES[type]);

/** Shapes as a slide, a layout or a master holds them. */
export const shapeTree = (shapes: string, background = '') =>
  `<p:cSld>${background}<p:spTree><p:nvGrpSpPr><p:cNvPr id="1" name=""/><p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr/>${shapes}</p:spTree></p:cSld>`;
