import type { XmlElement } from '../../office/xmlNodes.ts';
import { arcCurves, guideValues, type Guide } from '../guides.ts';
import type { CustomPath, SceneShape } from '../scene.ts';
import { numberOf, partOf } from './names.ts';

type Form = Pick<SceneShape, 'geom' | 'adj' | 'paths'>;

/** The outline of a shape that was `w` by `h` when it was drawn; undefined when its properties do not say. */
export function readForm(
  properties: XmlElement | undefined,
  w: number,
  h: number,
): Form | undefined {
  const preset = partOf(properties, 'prstGeom');
  if (preset) {
    const adj = adjustValues(guidesIn(preset, 'avLst'));
    return { geom: preset.get('prst') ?? 'rect', ...(adj.length > 0 && { adj }) };
  }
  const custom = partOf(properties, 'custGeom');
  return custom && { paths: customPaths(custom, w, h) };
}

/** How far from its sides a form of its own keeps its text: left, top, right and bottom. */
export function textRoom(
  properties: XmlElement | undefined,
  w: number,
  h: number,
): [number, number, number, number] | undefined {
  const custom = partOf(properties, 'custGeom');
  const room = partOf(custom, 'rect');
  if (!custom || !room) return undefined;
  const value = valuesOf(custom, w, h);
  const [l = 0, t = 0, r = w, b = h] = ['l', 't', 'r', 'b'].map((side) =>
    value(room.get(side) ?? side),
  );
  // Converted files leave a room without a size.
  return r > l && b > t ? [l, t, w - r, h - b] : undefined;
}

const valuesOf = (form: XmlElement, w: number, h: number) =>
  guideValues([...guidesIn(form, 'avLst'), ...guidesIn(form, 'gdLst')], w, h);

const guidesIn = (form: XmlElement, list: string): Guide[] =>
  (partOf(form, list)?.elements() ?? []).map((guide) => ({
    name: guide.get('name') ?? '',
    formula: guide.get('fmla') ?? '',
  }));

/** "adj" or "adj1" is the first. Others, such as the "hf" of a star, are the same in every file. */
function adjustValues(guides: readonly Guide[]): (number | null)[] {
  const values: (number | null)[] = [];
  for (const { name, formula } of guides) {
    const [, digits] = /^adj(\d?)$/.exec(name) ?? [];
    const value = numberOf(/^\s*val\s+(\S+)/.exec(formula)?.[1]);
    if (digits === undefined || value === undefined) continue;
    const at = Math.max(0, Number(digits || 1) - 1);
    while (values.length < at) values.push(null);
    values[at] = value;
  }
  return values;
}

function customPaths(form: XmlElement, w: number, h: number): CustomPath[] {
  const value = valuesOf(form, w, h);
  return (partOf(form, 'pathLst')?.elements() ?? []).map((path) => ({
    w: numberOf(path.get('w')) || w,
    h: numberOf(path.get('h')) || h,
    ...(['0', 'false'].includes(path.get('stroke') ?? '') && { st: 0 as const }),
    ...(path.get('fill') === 'none' && { fl: 0 as const }),
    c: commandsOf(path, value),
  }));
}

const CODES: Readonly<Record<string, number>> = { moveTo: 0, lnTo: 1, cubicBezTo: 2, quadBezTo: 3 };
const CLOSE = 4;

function commandsOf(path: XmlElement, value: (name: string) => number): number[][] {
  let pen: [number, number] = [0, 0];
  return path.elements().flatMap((step): number[][] => {
    if (step.local === 'arcTo') {
      const [width = 0, height = 0, start = 0, swing = 0] = ['wR', 'hR', 'stAng', 'swAng'].map(
        (name) => value(step.get(name) ?? '0'),
      );
      const curves = arcCurves(pen, width, height, start, swing);
      const end = curves.at(-1);
      if (end) pen = [end[4], end[5]];
      return curves.map((curve) => [2, ...curve.map(Math.round)]);
    }
    const code = CODES[step.local];
    if (code === undefined) return [[CLOSE]];
    const points = step
      .elements()
      .flatMap((point) => [value(point.get('x') ?? '0'), value(point.get('y') ?? '0')]);
    pen = [points.at(-2) ?? 0, points.at(-1) ?? 0];
    return [[code, ...points.map(Math.round)]];
  });
}
