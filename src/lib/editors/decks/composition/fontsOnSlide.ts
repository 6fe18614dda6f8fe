import type { CompositionObject } from '@dovrane/engines/deck/composition/objects.ts';
import type { CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import type { Theme } from '@dovrane/engines/themes/theme.ts';

/** The families that a slide is set in: those of its look, and those that its author chose. */
export function fontsOnSlide(slide: CompositionSlide | undefined, { fonts }: Theme): string[] {
  const chosen = slide?.objects.flatMap(familiesOf) ?? [];
  return [...new Set([...Object.values(fonts), ...chosen])];
}

function familiesOf(object: CompositionObject): string[] {
  if (object.type === 'panel') return object.props.children.flatMap(familiesOf);
  const family = object.type === 'text' ? object.props.fontFamily : undefined;
  const [first = ''] = (family ?? '').split(',');
  const name = first.trim().replaceAll(/^["']|["']$/g, '');
  return name === '' || name.startsWith('var(') ? [] : [name];
}
