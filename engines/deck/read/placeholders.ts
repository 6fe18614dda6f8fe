import type { XmlElement } from '../../office/xmlNodes.ts';
import type { InheritedText, SlideContext } from './context.ts';
import type { SceneShape } from '../scene.ts';
import { partOf } from './names.ts';

/** What a shape is called, and what it links to; every kind of shape has these in an element of another name. */
export const namesOf = (shape: XmlElement): XmlElement | undefined =>
  shape.elements().find(({ local }) => local.startsWith('nv'));

/** Says which place of the layout a shape fills; undefined for a shape of its own. */
export const placeholderOf = (shape: XmlElement): XmlElement | undefined =>
  partOf(partOf(namesOf(shape), 'nvPr'), 'ph');

const typeOf = (placeholder: XmlElement) => placeholder.get('type') ?? 'obj';

/** The kinds that a master knows: one title, one text for all contents, and three at the foot. */
const IN_MASTER: Readonly<Record<string, string>> = {
  title: 'title',
  ctrTitle: 'title',
  dt: 'dt',
  ftr: 'ftr',
  sldNum: 'sldNum',
};
const masterType = (placeholder: XmlElement) => IN_MASTER[typeOf(placeholder)] ?? 'body';

/** What people put into the place that a shape fills. */
export function awaitedIn(shape: XmlElement): SceneShape['awaits'] {
  const place = placeholderOf(shape);
  if (!place) return undefined;
  if (masterType(place) === 'title') return 'title';
  if (typeOf(place) === 'pic') return 'picture';
  return ['obj', 'body', 'subTitle'].includes(typeOf(place)) ? 'text' : undefined;
}

/** The places that a shape fills, in its layout and its master, from near to far. */
export function filledBy(shape: XmlElement, { layout, master }: SlideContext): XmlElement[] {
  const own = placeholderOf(shape);
  if (!own) return [];
  const index = own.get('idx');
  const kind = masterType(own);
  const near =
    (index === undefined || kind === 'title'
      ? undefined
      : shapeWith(layout, (one) => one.get('idx') === index && masterType(one) === kind)) ??
    shapeWith(layout, (one) => typeOf(one) === typeOf(own)) ??
    shapeWith(layout, (one) => kind !== 'body' && masterType(one) === kind);
  const far = shapeWith(master, (one) => masterType(one) === kind);
  return [near, far].filter((one) => one !== undefined);
}

const shapeWith = (part: XmlElement | undefined, is: (placeholder: XmlElement) => boolean) =>
  partOf(partOf(part, 'cSld'), 'spTree')
    ?.elements()
    .find((shape) => {
      const placeholder = placeholderOf(shape);
      return placeholder !== undefined && is(placeholder);
    });

/** Everybody from whom a shape's text takes what it does not say itself. */
export function inheritedText(
  shape: XmlElement,
  filled: readonly XmlElement[],
  { master, presentation }: SlideContext,
): InheritedText {
  const placeholder = placeholderOf(shape);
  const kind = placeholder && masterType(placeholder);
  const style = kind === 'title' ? 'titleStyle' : kind === 'body' ? 'bodyStyle' : 'otherStyle';
  const ofMaster = partOf(partOf(master, 'txStyles'), style);
  const ofDeck = partOf(presentation, 'defaultTextStyle');
  return [
    ...filled.map((one) => partOf(one, 'txBody')),
    partOf(partOf(shape, 'style'), 'fontRef'),
    // As the programs do that write decks: the deck's own style is for shapes that fill no place of the master.
    ...(placeholder ? [ofMaster ?? ofDeck] : [ofDeck, ofMaster]),
  ].filter((one) => one !== undefined);
}
