import { copyTag } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, W } from '../file/names.ts';

/** The order that the format wants in the properties of each kind. */
const TEXT =
  'rStyle rFonts b bCs i iCs caps smallCaps strike dstrike outline shadow emboss imprint noProof snapToGrid vanish webHidden color spacing w kern position sz szCs highlight u effect bdr shd fitText vertAlign rtl cs em lang eastAsianLayout specVanish oMath rPrChange';
const PARAGRAPH =
  'pStyle keepNext keepLines pageBreakBefore framePr widowControl numPr suppressLineNumbers pBdr shd tabs suppressAutoHyphens kinsoku wordWrap overflowPunct topLinePunct autoSpaceDE autoSpaceDN bidi adjustRightInd snapToGrid spacing ind contextualSpacing mirrorIndents suppressOverlap jc textDirection textAlignment textboxTightWrap outlineLvl divId cnfStyle rPr sectPr pPrChange';
const TABLE =
  'tblStyle tblpPr tblOverlap bidiVisual tblStyleRowBandSize tblStyleColBandSize tblW jc tblCellSpacing tblInd tblBorders shd tblLayout tblCellMar tblLook';
const CELL =
  'cnfStyle tcW gridSpan hMerge vMerge tcBorders shd noWrap tcMar textDirection tcFitText vAlign hideMark';
const SECTION =
  'headerReference footerReference footnotePr endnotePr type pgSz pgMar paperSrc pgBorders lnNumType pgNumType cols formProt vAlign noEndnote titlePg textDirection bidi rtlGutter docGrid printerSettings sectPrChange';
const ORDERS: Readonly<Record<string, readonly string[]>> = {
  rPr: TEXT.split(' '),
  pPr: PARAGRAPH.split(' '),
  tblPr: TABLE.split(' '),
  tcPr: CELL.split(' '),
  sectPr: SECTION.split(' '),
};

/** Changes one property, or takes it away; attributes that are undefined go, and all others stay. */
export function putProperty(
  properties: XmlElement,
  name: string,
  attributes: Readonly<Record<string, string | undefined>> | undefined,
): void {
  const old = childOf(properties, name);
  const next = attributes && (old ? copyTag(old) : new XmlElement(W, name));
  for (const [attribute, value] of Object.entries(attributes ?? {})) next?.set(attribute, value, W);
  if (next) placeProperty(properties, next);
  else if (old) properties.remove(old);
}

/** In the place of the one with its name. */
export function placeProperty(properties: XmlElement, property: XmlElement): void {
  const old = childOf(properties, property.local);
  const order = ORDERS[properties.local] ?? [];
  const place = order.indexOf(property.local);
  // Those of newer programs come last.
  const behind = properties
    .elements()
    .find(({ namespace, local }) => namespace !== W || order.indexOf(local) > place);
  properties.insert(property, old ?? behind);
  if (old) properties.remove(old);
}
