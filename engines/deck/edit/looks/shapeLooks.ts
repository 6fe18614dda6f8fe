import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { PRESET_FORMS } from '../../draw/forms/presetForms.ts';
import { A } from '../../../office/names.ts';
import { elementsOf, isOn, P, partOf } from '../../read/names.ts';
import { namesOf } from '../../read/placeholders.ts';
import type { Look } from './changeLooks.ts';
import { setEffects } from './effects.ts';
import { setFill } from './fills.ts';
import { setFrame } from './frame.ts';
import { iconForm } from './iconForm.ts';
import { setLineColour, setLineDash, setLineWidth } from './lines.ts';
import { newElement } from './newElement.ts';
import { childFor, dropChildren, putChild } from './putChild.ts';

/**
 * What people change of a shape, a connector, a picture, a group or the frame of a table or chart, each by one value.
 * What has no meaning for one of them changes nothing. Lengths are EMU, colours as `fills.ts` says.
 */
export const SHAPE_LOOKS = {
  name: (shape, value) => names(shape)?.set('name', `${value}`),
  /** What a screen reader says of it. */
  alt(shape, value) {
    names(shape)?.set('descr', `${value}` || undefined);
    names(shape)?.set('title', undefined);
  },
  hidden: (shape, value) => names(shape)?.set('hidden', isOn(`${value}`) ? '1' : undefined),
  /** Nobody moves or resizes it by hand. */
  locked: setLocked,
  /** "x,y,w,h,turn" in the space of what it stands in. */
  frame: setFrame,
  /** "1,0" for one that is mirrored from left to right. Where the layout gives the place, `frame` must be set too. */
  flip(shape, value) {
    const transform = partOf(partOf(shape, 'spPr') ?? partOf(shape, 'grpSpPr'), 'xfrm');
    const [across, down] = `${value}`.split(',');
    transform?.set('flipH', across === '1' ? '1' : undefined);
    transform?.set('flipV', down === '1' ? '1' : undefined);
  },
  /**
   * The name of a preset form, with a comma and its first number where it has one: "roundRect,16667". An icon has a
   * drawing of its own: "24 M4 12h16", the size of its square before its path.
   */
  form: setForm,
  /** One colour, two or a picture, as `fills.ts` writes them; "" for none. */
  fill(shape, value) {
    const properties = partOf(shape, 'spPr');
    if (!properties || shape.local === 'cxnSp') return;
    shape.set('useBgFill', undefined);
    dropChildren(partOf(properties, 'effectLst'), ['fillOverlay']);
    setFill(properties, value);
  },
  lineColour: (shape, value) => withLine(shape, setLineColour, value),
  lineWidth: (shape, value) => withLine(shape, setLineWidth, value),
  /** As scenes number them, -1 for solid. */
  lineDash: (shape, value) => withLine(shape, setLineDash, value),
  /** "1,ff8800" for a shadow and a glow, "0," for neither. */
  effects(shape, value) {
    const properties = partOf(shape, 'spPr');
    if (properties) setEffects(properties, value);
  },
  /** How much of a picture is seen, in 100,000ths. */
  alpha(shape, value) {
    const blip = partOf(pictureIn(shape), 'blip');
    const seen = Math.round(Number(value));
    dropChildren(blip, ['alphaModFix']);
    if (blip && seen < WHOLE) {
      putChild(blip, newElement(`<a:alphaModFix amt="${Math.max(0, seen)}"/>`));
    }
  },
  /** "l,t,r,b": the shares of a picture that are cut off, in 100,000ths. */
  crop(shape, value) {
    const picture = pictureIn(shape);
    if (!picture) return;
    const cuts = `${value}`.split(',').map((side) => Math.round(Number(side)) || 0);
    const sides = ['l', 't', 'r', 'b'].map((side, at) =>
      cuts[at] ? ` ${side}="${cuts[at]}"` : '',
    );
    putChild(picture, newElement(`<a:srcRect${sides.join('')}/>`));
    putChild(picture, newElement('<a:stretch><a:fillRect/></a:stretch>'));
  },
} satisfies Readonly<Record<string, Look>>;

export type ShapeLook = keyof typeof SHAPE_LOOKS;

const WHOLE = 100_000;

const names = (shape: XmlElement) => partOf(namesOf(shape), 'cNvPr');

/** Of a picture; a shape that is filled with one is no picture. */
const pictureIn = (shape: XmlElement) =>
  shape.local === 'pic' ? elementsOf(shape).find(({ local }) => local === 'blipFill') : undefined;

function withLine(shape: XmlElement, set: Look, value: Value): void {
  const properties = partOf(shape, 'spPr');
  if (properties) set(childFor(properties, A, 'ln'), value);
}

/** Where each kind of shape says what nobody may do to it. */
const LOCKS: Readonly<Record<string, readonly [properties: string, locks: string]>> = {
  sp: ['cNvSpPr', 'spLocks'],
  cxnSp: ['cNvCxnSpPr', 'cxnSpLocks'],
  pic: ['cNvPicPr', 'picLocks'],
  grpSp: ['cNvGrpSpPr', 'grpSpLocks'],
  graphicFrame: ['cNvGraphicFramePr', 'graphicFrameLocks'],
};

function setLocked(shape: XmlElement, value: Value): void {
  const holder = namesOf(shape);
  const [properties, locks] = LOCKS[shape.local] ?? [];
  if (!holder || !properties || !locks) return;
  const own = childFor(childFor(holder, P, properties), A, locks);
  for (const lock of ['noMove', 'noResize']) own.set(lock, isOn(`${value}`) ? '1' : undefined);
}

function setForm(shape: XmlElement, value: Value): void {
  const properties = partOf(shape, 'spPr');
  const form = formXml(`${value}`);
  if (properties && form) putChild(properties, newElement(form));
}

function formXml(value: string): string | undefined {
  const [, size, path] = /^(\d+) (.*)$/s.exec(value) ?? [];
  if (path !== undefined) return iconForm(path, Number(size));
  const [name = '', first] = value.split(',');
  const known = PRESET_FORMS[name];
  if (known === undefined) return undefined;
  // Forms with several numbers count them, and some know none.
  const adjust = /^adj1?(?= )/.exec(known)?.[0];
  const number = Math.round(Number(first));
  const guides =
    first === undefined || !adjust ? '' : `<a:gd name="${adjust}" fmla="val ${number || 0}"/>`;
  return `<a:prstGeom prst="${name}"><a:avLst>${guides}</a:avLst></a:prstGeom>`;
}
