import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import type { SlideContext } from '../../read/context.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { filledBy, inheritedText } from '../../read/placeholders.ts';
import { attributeOf, childOf, sourcesOfLevel } from '../../read/text/textSources.ts';
import { newElement } from './newElement.ts';
import { dropChildren, putChild } from './putChild.ts';

/** How far each level stands in where nobody else says it, and its text behind the sign, in EMU. */
const LEVEL = 457_200;
const HANGING = 342_900;

const SIGNS = ['buNone', 'buChar', 'buAutoNum', 'buBlip'];
const levelOf = (look: XmlElement) => numberOf(look.get('lvl')) ?? 0;

export function setLevel(look: XmlElement, value: Value): void {
  const level = Math.min(8, Math.max(0, Math.round(Number(value)) || 0));
  const margin = numberOf(look.get('marL'));
  // What the paragraph says itself would hide that of the level.
  if (margin !== undefined) {
    const moved = margin + (level - levelOf(look)) * LEVEL;
    look.set('marL', `${Math.max(0, moved)}`);
  }
  look.set('lvl', level === 0 ? undefined : `${level}`);
}

/**
 * "none", "bullet" or a way to number; with ",inherited" the place in which the text stands has such lists already, and
 * says how they look.
 */
export function setList(look: XmlElement, value: Value): void {
  const [kind = '', from] = `${value}`.split(',');
  dropChildren(look, SIGNS);
  const isNone = kind === 'none' || kind === '';
  if (from === 'inherited') {
    look.set('marL', undefined);
    look.set('indent', undefined);
  } else {
    look.set('marL', `${levelOf(look) * LEVEL + (isNone ? 0 : HANGING)}`);
    look.set('indent', isNone ? '0' : `${-HANGING}`);
  }
  if (isNone) {
    putChild(look, newElement('<a:buNone/>'));
  } else if (kind !== 'bullet') {
    const scheme = NUMBERS.has(kind) ? kind : 'arabicPeriod';
    putChild(look, newElement('<a:buFont typeface="+mj-lt"/>'));
    putChild(look, newElement(`<a:buAutoNum type="${scheme}"/>`));
  } else if (from === 'inherited') {
    dropChildren(look, ['buFont', 'buFontTx']);
  } else {
    putChild(look, newElement('<a:buFont typeface="Arial"/>'));
    putChild(look, newElement('<a:buChar char="•"/>'));
  }
}

/** The ways to number that the format knows; with any other, programs refuse the file. */
const NUMBERS = new Set([
  ...['alphaLc', 'alphaUc', 'arabic', 'romanLc', 'romanUc'].flatMap((letters) =>
    ['ParenBoth', 'ParenR', 'Period'].map((signs) => letters + signs),
  ),
  ...'arabicPlain circleNumDbPlain circleNumWdBlackPlain circleNumWdWhitePlain'.split(' '),
  ...'arabicDbPeriod arabicDbPlain ea1ChsPeriod ea1ChsPlain ea1ChtPeriod ea1ChtPlain'.split(' '),
  ...'ea1JpnChsDbPeriod ea1JpnKorPlain ea1JpnKorPeriod arabic1Minus arabic2Minus'.split(' '),
  ...'hebrew2Minus thaiAlphaPeriod thaiAlphaParenR thaiAlphaParenBoth thaiNumPeriod'.split(' '),
  ...'thaiNumParenR thaiNumParenBoth hindiAlphaPeriod hindiNumPeriod hindiNumParenR'.split(' '),
  'hindiAlpha1Period',
]);

/**
 * The value of `list` for a text of this level in a shape or cell: a list looks as others do in the same place, and
 * stands in by itself where the layout has none.
 */
export function listValue(
  kind: string,
  { shape, level, context }: { shape: XmlElement; level: number; context: SlideContext },
): string {
  const body = partOf(shape, 'txBody');
  const inherited = inheritedText(shape, filledBy(shape, context), context);
  const from = sourcesOfLevel(body ? [body, ...inherited] : inherited, level).paragraph;
  const hangs = (numberOf(attributeOf(from, 'indent')) ?? 0) < 0;
  const sign = childOf(from, ...SIGNS)?.local;
  const isAlike = kind === 'bullet' ? sign === 'buChar' || sign === 'buBlip' : kind !== 'none';
  return hangs && isAlike ? `${kind},inherited` : kind;
}
