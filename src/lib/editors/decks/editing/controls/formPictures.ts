import { presetForm } from '@dovrane/engines/deck/draw/forms/presetForm.ts';
import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';

const SIDE = 512;
/** These are wider than they are high, as when they are added. */
const WIDE = new Set(['rect', 'roundRect', 'parallelogram', 'trapezoid']);
/** A line has no inside that could be filled. */
const LINE = 'M24 448L448 24L488 64L64 488Z';

/** What a form looks like, for whoever chooses one. */
export function pictureOf(form: string): IconDefinition {
  const height = WIDE.has(form) ? SIDE * 0.7 : SIDE;
  const drawn = presetForm(form, [], { x: 0, y: 0, w: SIDE, h: height });
  const path =
    form === 'line'
      ? LINE
      : (drawn?.paths.map(({ c }) => c.map(commandOf).join('')).join('') ?? '');
  return { prefix: 'form', iconName: form, icon: [SIDE, height, [], '', path] };
}

const commandOf = ([code = 0, ...places]: readonly number[]) =>
  `${'MLCQZ'[code] ?? ''}${places.map(Math.round).join(' ')}`;
