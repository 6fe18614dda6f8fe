import type { CustomPath, Place, SceneShape } from '../../scene.ts';
import { presetForm, type Form } from './presetForm.ts';

/** Forms that are drawn as another one. */
const DRAWN_AS: Readonly<Record<string, string>> = {
  flowChartDecision: 'diamond',
  flowChartInputOutput: 'parallelogram',
};

/** In a flow chart, "connector" is a circle or a box between two parts. */
const isConnector = (geom: string) => geom === 'line' || /^(?!flowchart).*connector/i.test(geom);

/** The outline of a shape in its box, in pixels, and where its text stands. */
export function shapeForm(shape: Pick<SceneShape, 'geom' | 'adj' | 'paths'>, box: Place): Form {
  const { geom = 'rect', adj = [], paths } = shape;
  if (paths) return { paths: paths.map((path) => customPath(path, box)), text: box };
  if (isConnector(geom)) {
    const [, bends = ''] = /^bentconnector([2-5])$/i.exec(geom) ?? [];
    const form = bends
      ? presetForm(`bentConnector${bends}`, adj, box)
      : presetForm('line', [], box);
    return form ?? rectangle(box);
  }
  const form = presetForm(DRAWN_AS[geom] ?? geom, adj, box) ?? rectangle(box);
  if (geom !== 'hexagon') return form;
  const aside = Math.min(box.w, box.h) / 4;
  return { ...form, text: { ...box, x: box.x + aside, w: box.w - 2 * aside } };
}

function rectangle(box: Place): Form {
  const { x, y, w, h } = box;
  const c = [[0, x, y], [1, x + w, y], [1, x + w, y + h], [1, x, y + h], [4]];
  return { paths: [{ c, fill: true, stroke: true }], text: box };
}

function customPath({ w, h, st, fl, c }: CustomPath, box: Place) {
  const [scaleX, scaleY] = [w ? box.w / w : 1, h ? box.h / h : 1];
  const placed = c.map(([code = 4, ...places]) => [
    code,
    ...places.map((at, order) => (order % 2 === 0 ? box.x + at * scaleX : box.y + at * scaleY)),
  ]);
  return { c: placed, fill: fl !== 0, stroke: st !== 0 };
}
