import { describe, expect, it } from 'vitest';
import type { SceneShape } from '../../scene.ts';
import { CELL_LOOKS } from './cellLooks.ts';
import { changeLooks } from './changeLooks.ts';
import { gradientFill, tileFill } from './fills.ts';
import { changedSlide, find } from './samples/changedSlide.ts';
import { SHAPE_LOOKS, type ShapeLook } from './shapeLooks.ts';

type Set = Partial<Record<ShapeLook, string | number | boolean>>;

const NAMES = '<p:nvSpPr><p:cNvPr id="2" name="Box" title="Old"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr>';
const PLACE = '<a:xfrm><a:off x="10" y="20"/><a:ext cx="300" cy="200"/></a:xfrm>';
const shape = (properties: string, more = '') =>
  `<p:sp>${NAMES}<p:spPr>${PLACE}${properties}</p:spPr>${more}</p:sp>`;
const GRADIENT =
  '<a:gradFill><a:gsLst><a:gs pos="0"><a:srgbClr val="000000"/></a:gs><a:gs pos="100000"><a:srgbClr val="FFFFFF"/></a:gs></a:gsLst></a:gradFill>';

/** A theme that fills shapes in red, with a wide, dashed outline and a shadow. */
const STYLE =
  '<p:style><a:lnRef idx="1"><a:srgbClr val="FF0000"/></a:lnRef><a:fillRef idx="1"><a:srgbClr val="FF0000"/></a:fillRef><a:effectRef idx="1"><a:srgbClr val="FF0000"/></a:effectRef></p:style>';
const FILL = '<a:solidFill><a:schemeClr val="phClr"/></a:solidFill>';
const styles = `<a:fmtScheme><a:fillStyleLst>${FILL}</a:fillStyleLst><a:lnStyleLst><a:ln w="50000">${FILL}<a:prstDash val="dash"/></a:ln></a:lnStyleLst><a:effectStyleLst><a:effectStyle><a:effectLst><a:outerShdw><a:srgbClr val="000000"/></a:outerShdw></a:effectLst></a:effectStyle></a:effectStyleLst></a:fmtScheme>`;

function shapeWith(set: Set, xml: string, name = 'sp'): Partial<SceneShape> {
  const links = { p1: ['image', 'media/one.png'] } as const;
  const files = { 'media/one.png': 'png' };
  const { scene } = changedSlide(xml, (slide) => changeLooks(find(slide, name), set, SHAPE_LOOKS), {
    styles,
    links,
    files,
  });
  return scene.shapes[0] ?? {};
}

const [RED, BLUE] = [
  [255, 0, 0],
  [0, 0, 255],
];

describe('a shape reads back as it was set, whatever stood there before', () => {
  const cases: [Set, Partial<SceneShape>][] = [
    [{ fill: '0000ff,50000' }, { fill: [0, 0, 255], fa: 50_000 }],
    [{ fill: '' }, { fill: undefined, grad: undefined }],
    [
      { fill: gradientFill('ff0000', '0000ff', 5_400_000) },
      {
        grad: {
          a: 5_400_000,
          s: [
            [0, 255, 0, 0],
            [100_000, 0, 0, 255],
          ],
        },
      },
    ],
    [
      { fill: tileFill({ picture: 'p1', alignment: 'ctr', scale: 50_000, alpha: 30_000 }) },
      { tilefill: { img: 'one.png', a: 30_000, sx: 50_000, sy: 50_000, tx: 0, ty: 0 } },
    ],
    [{ frame: '1,2,30,40,5400000' }, { x: 1, y: 2, w: 30, h: 40, rot: 5_400_000 }],
    [{ flip: '1,0' }, { fliph: 1 }],
    [{ form: 'roundRect,25000' }, { geom: 'roundRect', adj: [25_000] }],
    [{ form: 'star5,100' }, { geom: 'star5', adj: [100] }],
    [{ form: 'ellipse' }, { geom: 'ellipse', adj: undefined }],
    [{ effects: '0,00ff00' }, { fx: [{ t: 'gl', c: [0, 255, 0], a: 45_000, rad: 127_000 }] }],
    [{ effects: '0,' }, { fx: undefined }],
    [
      { alt: 'A "box"', name: 'Mine' },
      { alt: 'A "box"', name: 'Mine' },
    ],
    [{ alt: '' }, { alt: undefined }],
    [{ locked: '1' }, { locked: 1 }],
    [{ locked: '0' }, { locked: undefined }],
  ];
  it.each(cases)('%j', (set, expected) => {
    for (const xml of [shape('', STYLE), shape(GRADIENT, STYLE), shape('<a:grpFill/>')]) {
      const read = shapeWith(set, xml);
      for (const [name, value] of Object.entries(expected)) {
        expect(read[name as keyof SceneShape]).toEqual(value);
      }
    }
  });

  it('with an outline of which each part is its own', () => {
    const line = (set: Set, xml = shape('', STYLE)) => shapeWith(set, xml).line;
    expect(line({ lineColour: '0000ff' })).toEqual({ c: BLUE, w: 50_000, dash: 0 });
    expect(line({ lineWidth: 25_400 })).toEqual({ c: RED, w: 25_400, dash: 0 });
    expect(line({ lineDash: -1 })).toEqual({ c: RED, w: 50_000 });
    expect(line({ lineDash: 10 })).toEqual({ c: RED, w: 50_000, dash: 10 });
    expect(line({ lineColour: '' })).toBeUndefined();
    const arrow = shape('<a:ln><a:noFill/><a:tailEnd type="triangle"/></a:ln>');
    expect(line({ lineColour: '0000ff,20000', lineWidth: 100 }, arrow)).toEqual({
      c: BLUE,
      a: 20_000,
      w: 100,
      tail: 'triangle',
    });
  });

  it('keeps the form of a shadow that it had', () => {
    const own = shape(
      '<a:effectLst><a:outerShdw dist="7"><a:srgbClr val="FF0000"/></a:outerShdw><a:softEdge rad="1"/></a:effectLst>',
    );
    const { fx = [] } = shapeWith({ effects: '1,0000ff' }, own);
    expect(fx).toMatchObject([{ t: 'gl' }, { t: 'sh', dist: 7, c: RED }]);
  });
});

it('changes a picture', () => {
  const picture = `<p:pic><p:nvPicPr><p:cNvPr id="2" name=""/><p:cNvPicPr/><p:nvPr/></p:nvPicPr><p:blipFill><a:blip r:embed="p1"><a:grayscl/></a:blip><a:stretch><a:fillRect l="9000"/></a:stretch></p:blipFill><p:spPr>${PLACE}</p:spPr></p:pic>`;
  const cut = shapeWith({ alpha: 40_000, crop: '10000,0,20000,0' }, picture, 'pic');
  expect(cut).toMatchObject({
    img: 'one.png',
    ia: 40_000,
    recolour: [{ k: 'gray' }],
    crop: { l: 10_000, t: 0, r: 20_000, b: 0 },
  });
  const whole = shapeWith({ alpha: 100_000, crop: '0,0,0,0' }, picture, 'pic');
  expect([whole.ia, whole.crop]).toEqual([undefined, undefined]);
});

it('hides and locks every kind of shape, and nothing else of it changes', () => {
  const names = (kind: string) =>
    `<p:nv${kind}Pr><p:cNvPr id="7" name=""/><p:cNv${kind}Pr/><p:nvPr/></p:nv${kind}Pr>`;
  const kinds = {
    sp: 'Sp',
    cxnSp: 'CxnSp',
    pic: 'Pic',
    grpSp: 'GrpSp',
    graphicFrame: 'GraphicFrame',
  };
  for (const [name, kind] of Object.entries(kinds)) {
    const { xml, scene } = changedSlide(`<p:${name}>${names(kind)}</p:${name}>`, (slide) =>
      changeLooks(
        find(slide, name),
        { hidden: true, locked: true, alpha: 5, crop: '1,1,1,1' },
        SHAPE_LOOKS,
      ),
    );
    expect(scene.hidden_ids).toEqual([7]);
    expect(xml).toMatch(/<a:\w+Locks noMove="1" noResize="1"\/><\/p:cNv/);
    expect(xml.length).toBeLessThan(400);
  }
});

it('takes the drawing of an icon', () => {
  const paths = (path: string) => shapeWith({ form: `24 ${path}` }, shape('')).paths?.[0]?.c;
  expect(paths('M4 6h16v-2.5l-1-1z')).toEqual([
    [0, 4000, 6000],
    [1, 20_000, 6000],
    [1, 20_000, 3500],
    [1, 19_000, 2500],
    [4],
  ]);
  // A smooth curve goes on in the direction in which the one before it ended.
  expect(paths('M0 0C0 1 1 2 2 2s2 1 2 2')?.at(-1)).toEqual([
    2, 3000, 2000, 4000, 3000, 4000, 4000,
  ]);
  // Half a circle, its flags written without blanks, over its topmost point.
  const arc = paths('M2 12a10 10 0 0120 0') ?? [];
  expect(arc.map((step) => step.slice(-2))).toEqual([
    [2000, 12_000],
    [12_000, 2000],
    [22_000, 12_000],
  ]);
  expect(paths('M2 2 nonsense')).toBeUndefined();
});

it('changes the fill and the edges of a cell', () => {
  const table =
    '<p:graphicFrame><p:xfrm><a:off x="0" y="0"/><a:ext cx="9" cy="9"/></p:xfrm><a:graphic><a:graphicData><a:tbl><a:tblGrid><a:gridCol w="9"/></a:tblGrid><a:tr h="9"><a:tc><a:txBody><a:bodyPr/><a:p/></a:txBody></a:tc></a:tr></a:tbl></a:graphicData></a:graphic></p:graphicFrame>';
  const { scene } = changedSlide(table, (slide) =>
    changeLooks(find(slide, 'tc'), { fill: 'ff0000', lineWidth: 5000 }, CELL_LOOKS),
  );
  expect(scene.shapes[0]).toMatchObject({ fill: RED, cell: { edges: { b: { w: 5000 } } } });
});
