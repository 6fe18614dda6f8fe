import { copyElement } from '../../../office/copyElement.ts';
import { A } from '../../../office/names.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { digitsOf } from '../../read/colours.ts';
import type { SeenColour, SlideContext } from '../../read/context.ts';

const FONTS = new Set(['latin', 'ea', 'cs', 'sym', 'buFont']);

type Named = Pick<SlideContext, 'colour' | 'font'>;

/**
 * Says what the theme means by its names: colours by their value, fonts by their family. The placeholder is the colour that a
 * style of the theme is filled in with.
 */
export function writeOut(element: XmlElement, context: Named, placeholder?: SeenColour): void {
  for (const one of Array.from(element.all())) {
    if (one.local === 'schemeClr') {
      const value = valueOf(one, context, placeholder);
      if (value) one.parent?.insert(value, one);
      if (value) one.parent?.remove(one);
    } else if (FONTS.has(one.local) && one.get('typeface')?.startsWith('+')) {
      const family = context.font(one.get('typeface') ?? '');
      if (family) one.set('typeface', family);
      else one.parent?.remove(one);
    }
  }
}

/** With the same changes of tone. */
function valueOf(
  named: XmlElement,
  { colour }: Named,
  placeholder: SeenColour | undefined,
): XmlElement | undefined {
  const plain = new XmlElement(named.namespace, named.local);
  plain.set('val', named.get('val'));
  const seen = colour(plain, placeholder);
  if (!seen) return undefined;
  const value = plainColour(seen);
  for (const change of named.elements()) value.insert(copyElement(change));
  return value;
}

export function plainColour({ c, a }: SeenColour): XmlElement {
  const value = new XmlElement(A, 'srgbClr');
  value.set('val', digitsOf(c).toUpperCase());
  if (a !== undefined) {
    const alpha = new XmlElement(A, 'alpha');
    alpha.set('val', `${a}`);
    value.insert(alpha);
  }
  return value;
}
