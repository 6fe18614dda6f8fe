import { copyElement } from '../../../office/copyElement.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { fillIn } from '../../read/fills.ts';
import { isOn, numberOf, P, partOf } from '../../read/names.ts';
import { namesOf, placeholderOf } from '../../read/placeholders.ts';
import { shapesIn, treeOf } from '../held/slideTrees.ts';
import { newElement } from '../looks/newElement.ts';
import { putChild } from '../looks/putChild.ts';
import { nameAnew } from '../shapes/copyShapes.ts';
import { freeId } from '../shapes/placeShapes.ts';
import { brought, styled, type Home } from './home.ts';

/** Gives a slide the ground that it stood on, and what its layout and master draw behind it. */
export function takeGround(slide: XmlElement, home: Home): void {
  const { layout, master } = home.context;
  const sheet = partOf(slide, 'cSld');
  const tree = treeOf(slide);
  if (!sheet || !tree) return;
  const grounds = [slide, layout, master].map((part) => partOf(partOf(part, 'cSld'), 'bg'));
  const fill = fillOf(
    grounds.find((one) => one !== undefined),
    home,
  );
  if (fill) {
    const ground = new XmlElement(P, 'bg');
    const properties = new XmlElement(P, 'bgPr');
    properties.insert(fill);
    properties.insert(newElement('<a:effectLst/>'));
    ground.insert(properties);
    putChild(sheet, ground);
  }
  const [first] = shapesIn(tree);
  const behind = [
    ...(shows(slide) && shows(layout) ? [master] : []),
    ...(shows(slide) ? [layout] : []),
  ];
  const drawn = behind
    .flatMap((part) => shapesIn(treeOf(part)))
    .filter(
      (shape) => !placeholderOf(shape) && !isOn(partOf(namesOf(shape), 'cNvPr')?.get('hidden')),
    )
    .map((shape) => brought(shape, home));
  // The steps of the slide name its own shapes.
  nameAnew(drawn, freeId(slide));
  for (const shape of drawn) tree.insert(shape, first);
  slide.set('showMasterSp', '0');
}

const shows = (part: XmlElement | undefined) =>
  !['0', 'false'].includes(part?.get('showMasterSp') ?? '');

function fillOf(ground: XmlElement | undefined, home: Home): XmlElement | undefined {
  const own = fillIn(partOf(ground, 'bgPr'));
  if (own) return brought(own, home);
  const reference = partOf(ground, 'bgRef');
  const { backgrounds, fills } = home.context.theme;
  const at = numberOf(reference?.get('idx')) ?? 0;
  // Backgrounds are counted from 1001.
  if (at <= 1000) return styled(fills, reference, home);
  const copy = reference && copyElement(reference);
  copy?.set('idx', `${at - 1000}`);
  return styled(backgrounds, copy, home);
}
