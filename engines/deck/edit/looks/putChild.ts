import { XmlElement } from '../../../office/xmlNodes.ts';
import { MC } from '../../../office/names.ts';
import { partOf } from '../../read/names.ts';

const FILL = 'noFill|solidFill|gradFill|blipFill|pattFill|grpFill';
const EFFECTS = 'effectLst|effectDag';
const SHAPE = `xfrm custGeom|prstGeom ${FILL} ln ${EFFECTS} scene3d sp3d extLst`;
const LINE = `${FILL} prstDash|custDash round|bevel|miter headEnd tailEnd extLst`;
const LETTERS = `ln ${FILL} ${EFFECTS} highlight uLnTx|uLn uFillTx|uFill latin ea cs sym hlinkClick hlinkMouseOver rtl extLst`;
const PARAGRAPH =
  'lnSpc spcBef spcAft buClrTx|buClr buSzTx|buSzPct|buSzPts buFontTx|buFont buNone|buAutoNum|buChar|buBlip tabLst defRPr extLst';

const LEVELS = Array.from({ length: 9 }, (_, level) => `lvl${level + 1}pPr`);

/** The order that the format wants within each element. Of names between which stands a "|", there is one at most. */
const ORDERS: Readonly<Record<string, string>> = {
  sp: 'nvSpPr spPr style txBody extLst',
  sld: 'cSld clrMapOvr transition timing extLst',
  cSld: 'bg spTree custDataLst controls extLst',
  timing: 'tnLst bldLst extLst',
  cTn: 'stCondLst endCondLst endSync iterate childTnLst subTnLst',
  graphicFrame: 'nvGraphicFramePr xfrm graphic extLst',
  cNvPr: 'hlinkClick hlinkHover extLst',
  cNvSpPr: 'spLocks extLst',
  cNvPicPr: 'picLocks extLst',
  cNvCxnSpPr: 'cxnSpLocks stCxn endCxn extLst',
  cNvGrpSpPr: 'grpSpLocks extLst',
  cNvGraphicFramePr: 'graphicFrameLocks extLst',
  spPr: SHAPE,
  grpSpPr: SHAPE,
  bgPr: `${FILL} ${EFFECTS} extLst`,
  xfrm: 'off ext chOff chExt',
  ln: LINE,
  lnL: LINE,
  lnR: LINE,
  lnT: LINE,
  lnB: LINE,
  blipFill: 'blip srcRect tile|stretch',
  blip: 'alphaModFix extLst',
  effectLst: 'blur fillOverlay glow innerShdw outerShdw|prstShdw reflection softEdge',
  tc: 'txBody tcPr extLst',
  tcPr: `lnL lnR lnT lnB lnTlToBr lnBlToTr cell3D ${FILL} headers extLst`,
  tblPr: `${FILL} ${EFFECTS} tableStyle|tableStyleId extLst`,
  txBody: 'bodyPr lstStyle p',
  bodyPr: 'prstTxWarp noAutofit|normAutofit|spAutoFit scene3d sp3d|flatTx extLst',
  lstStyle: `defPPr ${LEVELS.join(' ')} extLst`,
  ...Object.fromEntries(LEVELS.map((level) => [level, PARAGRAPH])),
  pPr: PARAGRAPH,
  r: 'rPr t',
  fld: 'rPr pPr t',
  rPr: LETTERS,
  defRPr: LETTERS,
  endParaRPr: LETTERS,
  hlinkClick: 'snd extLst',
};

/** Puts a child where the format wants it, in place of the one that says the same. */
export function putChild(parent: XmlElement, child: XmlElement): void {
  const placeOf = placesIn(parent);
  const place = placeOf(child);
  const others = parent.elements();
  const same = place < 0 ? [] : others.filter((one) => placeOf(one) === place);
  parent.insert(child, same[0] ?? others.find((one) => placeOf(one) > place));
  for (const one of same) parent.remove(one);
}

function placesIn(parent: XmlElement): (child: XmlElement) => number {
  const places = (ORDERS[parent.local] ?? '').split(' ').map((names) => names.split('|'));
  return (child) => places.findIndex((names) => names.includes(nameOf(child)));
}

/** Of these, each part is taken over that the nearer one leaves open. */
const IN_PARTS = new Set(['ln', 'defRPr']);

/** Takes over from another element of its kind what this one does not say itself. */
export function addMissing(parent: XmlElement, from: XmlElement): void {
  for (const { local, namespace, value } of from.attributes) {
    const isSaid = namespace !== '' || local === 'xmlns' || parent.get(local) !== undefined;
    if (!isSaid) parent.set(local, value);
  }
  const placeOf = placesIn(parent);
  for (const child of from.elements()) {
    const place = placeOf(child);
    const own = parent.elements().find((one) => placeOf(one) === place);
    if (place < 0 || child.local === 'extLst') continue;
    if (!own) putChild(parent, child);
    else if (IN_PARTS.has(child.local)) addMissing(own, child);
  }
}

/** What is said twice, for newer and older programs, stands where its forms would. */
const nameOf = (element: XmlElement): string =>
  element.is(MC, 'AlternateContent')
    ? (element.elements()[0]?.elements()[0]?.local ?? '')
    : element.local;

/** The child of that name, put there where it is missing. */
export function childFor(parent: XmlElement, namespace: string, local: string): XmlElement {
  const own = partOf(parent, local);
  if (own) return own;
  const made = new XmlElement(namespace, local);
  putChild(parent, made);
  return made;
}

export function dropChildren(parent: XmlElement | undefined, names: readonly string[]): void {
  for (const one of parent?.elements() ?? []) if (names.includes(nameOf(one))) parent?.remove(one);
}
