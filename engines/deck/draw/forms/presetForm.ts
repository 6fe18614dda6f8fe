import { arcCurves, guideValues } from '../../guides.ts';
import type { Place } from '../../scene.ts';
import { PRESET_FORMS } from './presetForms.ts';

/** One path of a form, in pixels. Its commands are those of a scene's own paths. */
export interface FormPath {
  c: number[][];
  fill: boolean;
  stroke: boolean;
  /** Below 0 its fill is darker by this share, above 0 lighter. */
  shade?: number;
}

export interface Form {
  paths: FormPath[];
  /** Where its text stands. */
  text: Place;
}

/** A preset form, or nothing for a name that the standard doesn't have. Adjust values of null are the usual ones. */
export function presetForm(
  name: string,
  adjusts: readonly (number | null)[],
  box: Place,
): Form | undefined {
  const written = Object.hasOwn(PRESET_FORMS, name) ? PRESET_FORMS[name] : undefined;
  if (written === undefined) return undefined;
  const [usual = '', guides = '', text, ...paths] = written.split('|');
  const usualValues = guidesOf(usual).map(({ name, formula }, order) => ({
    name,
    formula: `val ${adjusts[order] ?? formula}`,
  }));
  const valueOf = guideValues([...usualValues, ...guidesOf(guides)], box.w * FINE, box.h * FINE);
  const [left = 0, top = 0, right = 0, bottom = 0] = (text || 'l t r b')
    .split(' ')
    .map((word) => valueOf(word) / FINE);
  return {
    paths: paths.map((path) => pathOf(path, valueOf, box)),
    text: { x: box.x + left, y: box.y + top, w: right - left, h: bottom - top },
  };
}

/** Some guides count in whole units of a file, of which a pixel has many. */
const FINE = 9525;

const guidesOf = (list: string) =>
  (list === '' ? [] : list.split(',')).map((guide) => {
    const [name = ''] = guide.split(' ', 1);
    return { name, formula: guide.slice(name.length + 1) };
  });

const SHADES: Readonly<Record<string, number>> = {
  darken: -0.4,
  darkenLess: -0.2,
  lighten: 0.4,
  lightenLess: 0.2,
};

function pathOf(path: string, valueOf: (word: string) => number, box: Place): FormPath {
  const [head = '', commands = ''] = path.split(':');
  const looks = head.split(' ');
  // A path may have a scale of its own.
  const [width = 0, height = 0] = looks.map(Number);
  const scaleX = width > 0 ? box.w / width : 1 / FINE;
  const scaleY = height > 0 ? box.h / height : 1 / FINE;
  const shade = looks.map((look) => SHADES[look]).find((found) => found !== undefined);
  const c: number[][] = [];
  let pen: [number, number] = [0, 0];
  for (const command of commands.split(/ (?=[MLCQAZ](?: |$))/)) {
    const [letter = '', ...words] = command.split(' ');
    const numbers = words.map(valueOf);
    if (letter === 'A') {
      const [radiusX = 0, radiusY = 0, start = 0, sweep = 0] = numbers;
      c.push(...arcCurves(pen, radiusX, radiusY, start, sweep).map((curve) => [2, ...curve]));
    } else c.push([CODES.indexOf(letter), ...numbers]);
    const [x, y] = c.at(-1)?.slice(1).slice(-2) ?? [];
    if (x !== undefined && y !== undefined) pen = [x, y];
  }
  return {
    c: c.map(([code = 0, ...places]) => [
      code,
      ...places.map((at, order) => (order % 2 === 0 ? box.x + at * scaleX : box.y + at * scaleY)),
    ]),
    fill: !looks.includes('none'),
    stroke: !looks.includes('bare'),
    ...(shade !== undefined && { shade }),
  };
}

const CODES = 'MLCQZ';
