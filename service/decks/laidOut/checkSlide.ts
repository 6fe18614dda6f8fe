import type { CompositionObject } from '@dovrane/engines/deck/composition/objects.ts';
import { inSquare } from '@dovrane/engines/deck/composition/placing/placer.ts';
import { readSlide, type CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import { findOutline } from '@dovrane/engines/icons/iconsInNode.ts';
import { iconStyleOf } from '@dovrane/engines/icons/iconStyles.ts';
import { recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { beside } from '../../common/beside.ts';
import { CANVAS, type Look } from './laidOutFile.ts';
import { measureSlide, type Crowded } from './measureSlide.ts';

interface Checked {
  slide: CompositionSlide;
  /** For whoever laid it out. */
  wrong: string[];
}

/**
 * Reads a slide as its agent has laid it out, and says what is wrong with it. It is whole in any case: icons bring their
 * outlines along, and what cannot be read has its usual value. `shrinks` makes letters smaller until they fit.
 */
export const checkSlide = beside(import.meta.url, checked);
export async function checked(look: Look, given: Stored, shrinks: boolean): Promise<Checked> {
  const wrong: string[] = [];
  const read = readSlide(given, { index: 0, canvas: CANVAS, tell: (one) => wrong.push(one) });
  if (read.objects.length === 0) wrong.push('objects: there is none');
  const slide = { ...read, objects: read.objects.map((one) => withOutlines(one, look, wrong)) };
  const { crowded, wrong: tight } = await measureSlide(look, slide);
  wrong.push(...tight);
  return { slide: shrinks ? await shrunk(look, slide, crowded) : slide, wrong };
}

/** After so many, letters have a tenth of their size. */
const ROUNDS = 12;
const SMALLEST = 8;

async function shrunk(
  look: Look,
  slide: CompositionSlide,
  crowded: Crowded,
  round = 0,
): Promise<CompositionSlide> {
  if (crowded.size === 0 || round === ROUNDS) return slide;
  const smaller = { ...slide, objects: slide.objects.map((one) => withSmaller(one, crowded)) };
  const measured = await measureSlide(look, smaller);
  return shrunk(look, smaller, measured.crowded, round + 1);
}

function withOutlines(object: CompositionObject, look: Look, wrong: string[]): CompositionObject {
  if (object.type === 'panel') {
    const children = object.props.children.map((one) => withOutlines(one, look, wrong));
    return { ...object, props: { ...object.props, children } };
  }
  if (object.type !== 'icon' || !object.props.icon || object.props.glyph) return object;
  const { provider, strokeWidth } = iconStyleOf(styleOf(look));
  const found = findOutline(provider, object.props.icon, object.props.strokeWidth ?? strokeWidth);
  if (!found) {
    wrong.push(`“${object.id}”: there is no icon “${object.props.icon}”`);
    return object;
  }
  const { body, view } = inSquare(found);
  const glyph = { body, width: view, height: view, view: `${view}` };
  return { ...object, props: { ...object.props, glyph } };
}

const styleOf = ({ visual_style: style }: Look) => textIn(recordIn(style)['id'], textIn(style));

/** What is twice as high as its room has letters that are smaller by about a third. */
function withSmaller(object: CompositionObject, crowded: Crowded): CompositionObject {
  if (object.type === 'panel') {
    const children = object.props.children.map((one) => withSmaller(one, crowded));
    return { ...object, props: { ...object.props, children } };
  }
  const share = crowded.get(object.id);
  if (share === undefined) return object;
  const size = (usual: number) =>
    Math.max(SMALLEST, Math.floor(usual * Math.min(0.95, Math.max(0.7, Math.sqrt(share)))));
  switch (object.type) {
    case 'text':
      return { ...object, props: { ...object.props, fontSize: size(object.props.fontSize ?? 28) } };
    case 'tooltip':
      return { ...object, props: { ...object.props, fontSize: size(object.props.fontSize) } };
    case 'code':
      return { ...object, props: { ...object.props, fontSize: size(object.props.fontSize) } };
    case 'table': {
      const { fontSize, cellPadding } = object.props;
      const props = { ...object.props, fontSize: size(fontSize), cellPadding: cellPadding * 0.9 };
      return { ...object, props };
    }
    default:
      return object;
  }
}
