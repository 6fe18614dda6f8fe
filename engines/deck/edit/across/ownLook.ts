import { A } from '../../../office/names.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { fillIn } from '../../read/fills.ts';
import { P, partOf } from '../../read/names.ts';
import { readFrame } from '../../read/place.ts';
import { filledBy, inheritedText, placeholderOf } from '../../read/placeholders.ts';
import { newElement } from '../looks/newElement.ts';
import { addMissing, childFor, putChild } from '../looks/putChild.ts';
import { brought, styled, type Home } from './home.ts';
import { takeTableLook } from './ownTable.ts';
import { takeTextLook } from './ownText.ts';
import { writeOut } from './writtenOut.ts';

/**
 * Makes shapes look in any deck as they do in theirs: what they take from theme, layout and master is written into them.
 * They must be copies that name what they need themselves.
 */
export function takeLook(shapes: XmlElement, home: Home): void {
  for (const one of Array.from(shapes.all())) {
    if (['sp', 'cxnSp', 'pic'].some((kind) => one.is(P, kind))) takeShapeLook(one, home);
    else if (one.is(A, 'tbl')) takeTableLook(one, home);
  }
  writeOut(shapes, home.context);
}

function takeShapeLook(shape: XmlElement, home: Home): void {
  const { context } = home;
  const { theme } = context;
  const filled = filledBy(shape, context);
  const style = partOf(shape, 'style');
  const properties = childFor(shape, P, 'spPr');
  const transform = partOf(properties, 'xfrm');
  if (transform && !readFrame(transform)) properties.remove(transform);

  // A fill of its style is nearer than that of its layout.
  const fill = styled(theme.fills, partOf(style, 'fillRef'), home);
  if (fill && !fillIn(properties)) putChild(properties, fill);
  for (const one of filled) {
    const theirs = partOf(one, 'spPr');
    if (theirs) addMissing(properties, brought(theirs, home));
  }
  const line = styled(theme.lines, partOf(style, 'lnRef'), home);
  if (line) addMissing(childFor(properties, A, 'ln'), line);
  const effects = styled(theme.effects, partOf(style, 'effectRef'), home);
  if (effects) addMissing(properties, effects);

  const body = partOf(shape, 'txBody');
  if (body) takeTextLook(body, inheritedText(shape, filled, context), home);
  if (style) shape.remove(style);
  // Where it fills a place, it would take over what it leaves open.
  if (placeholderOf(shape)) addMissing(properties, newElement(NOTHING));
}

const NOTHING = '<a:x><a:noFill/><a:ln><a:noFill/></a:ln><a:effectLst/></a:x>';
