import type { XmlElement } from '../../office/xmlNodes.ts';
import { A, R, WP } from '../../office/names.ts';
import { isOn, pixelsOf } from '../file/names.ts';
import type { DrawingRecord, PlaceRecord } from '../records.ts';
import type { DrawingTools, Frame } from './drawing.ts';

const WRAPS: Readonly<Record<string, DrawingRecord['wrap']>> = {
  wrapSquare: 'square',
  wrapTight: 'tight',
  wrapThrough: 'through',
  wrapTopAndBottom: 'topbottom',
};
const SIDES: readonly string[] = ['bothSides', 'left', 'right', 'largest'];
const isSide = (text: string): text is DrawingRecord['wrapText'] => SIDES.includes(text);

/** Reads `inline` and `anchor`, the two ways in which drawings stand in a text. */
export function frameOf(drawing: XmlElement, { target }: DrawingTools): Frame {
  const extent = drawing.child(WP, 'extent');
  const named = drawing.child(WP, 'docPr');
  const wrap = drawing.elements().find(({ local }) => WRAPS[local] !== undefined);
  const sides = wrap?.get('wrapText') ?? '';
  const link = target(named?.child(A, 'hlinkClick')?.get('id', R));
  const floats = drawing.local === 'anchor';
  return {
    w: pixelsOf(extent?.get('cx')),
    h: pixelsOf(extent?.get('cy')),
    float: !floats ? 'inline' : isOn(drawing.get('behindDoc')) ? 'behind' : 'front',
    wrap: WRAPS[wrap?.local ?? ''] ?? 'none',
    wrapText: isSide(sides) ? sides : 'bothSides',
    alt: named?.get('descr') ?? named?.get('title') ?? '',
    ...(link?.external && { href: link.name }),
    ...(floats && placeOf(drawing)),
  };
}

function placeOf(anchor: XmlElement): PlaceRecord {
  const [across, down] = [anchor.child(WP, 'positionH'), anchor.child(WP, 'positionV')];
  return {
    hRel: across?.get('relativeFrom') ?? 'column',
    hAlign: across?.child(WP, 'align')?.text.trim() ?? '',
    x: pixelsOf(across?.child(WP, 'posOffset')?.text),
    vRel: down?.get('relativeFrom') ?? 'paragraph',
    vAlign: down?.child(WP, 'align')?.text.trim() ?? '',
    y: pixelsOf(down?.child(WP, 'posOffset')?.text),
  };
}
