import { describe, expect, it } from 'vitest';
import type { SceneShape } from '../scene.ts';
import { readDeck } from './readDeck.ts';
import { deckOf, slide, tree } from './samples/deckOf.ts';

type Around = Omit<Parameters<typeof deckOf>[0], 'slides'>;

const sceneOf = (shapes: string, around: Around = {}) =>
  readDeck(deckOf({ ...around, slides: [slide(shapes)] })).slides[0]?.scene;
const shapeOf = (shape: string, around?: Around): Partial<SceneShape> =>
  sceneOf(shape, around)?.shapes[0] ?? {};

const names = (id: number, more = '') =>
  `<p:nvSpPr><p:cNvPr id="${id}" name="Box"/><p:nvPr>${more}</p:nvPr></p:nvSpPr>`;
const xfrm = (x: number, y: number, w: number, h: number, more = '') =>
  `<a:xfrm ${more}><a:off x="${x}" y="${y}"/><a:ext cx="${w}" cy="${h}"/></a:xfrm>`;
const box = (properties: string, more = '') =>
  `<p:sp>${names(2)}<p:spPr>${properties}</p:spPr>${more}</p:sp>`;

describe('the colours of shapes', () => {
  // Each pair was noted in an office program, which shows the result of its own choices.
  it.each([
    ['<a:schemeClr val="accent1"><a:lumMod val="75000"/></a:schemeClr>', [0x37, 0x60, 0x92]],
    [
      '<a:schemeClr val="accent1"><a:lumMod val="60000"/><a:lumOff val="40000"/></a:schemeClr>',
      [0x95, 0xb3, 0xd7],
    ],
    ['<a:schemeClr val="accent6"><a:lumMod val="75%"/></a:schemeClr>', [0xe4, 0x6c, 0x0a]],
    ['<a:schemeClr val="tx2"/>', [0x1f, 0x49, 0x7d]],
    // As decks have it that were made before 2007: half of each number.
    [
      '<a:srgbClr val="0066CC"><a:gamma/><a:shade val="50000"/><a:invGamma/></a:srgbClr>',
      [0, 0x33, 0x66],
    ],
    ['<a:sysClr val="windowText"/>', [0, 0, 0]],
    ['<a:prstClr val="dkBlue"/>', [0, 0, 139]],
    ['<a:scrgbClr r="100000" g="0" b="21404"/>', [255, 0, 127]],
    ['<a:hslClr hue="7200000" sat="100000" lum="50000"/>', [0, 255, 0]],
  ])('%s', (colour, expected) => {
    const { fill = [] } = shapeOf(box(`<a:solidFill>${colour}</a:solidFill>`));
    for (const [at, value] of expected.entries()) {
      expect(Math.abs((fill[at] ?? 999) - value)).toBeLessThanOrEqual(1);
    }
  });

  it('come from the theme where the shape refers to it, and are taken away where it says so', () => {
    const styles = `<a:fmtScheme><a:fillStyleLst><a:solidFill><a:schemeClr val="phClr"><a:alpha val="50000"/>
      </a:schemeClr></a:solidFill></a:fillStyleLst><a:lnStyleLst><a:ln w="25400"><a:solidFill>
      <a:schemeClr val="phClr"/></a:solidFill><a:prstDash val="dash"/></a:ln></a:lnStyleLst></a:fmtScheme>`;
    const style = `<p:style><a:lnRef idx="1"><a:srgbClr val="FF0000"/></a:lnRef>
      <a:fillRef idx="1"><a:srgbClr val="00FF00"/></a:fillRef></p:style>`;
    const line = { c: [255, 0, 0], w: 25_400, dash: 0 };
    expect(shapeOf(box('', style), { styles })).toMatchObject({
      fill: [0, 255, 0],
      fa: 50_000,
      line,
    });
    // An own line that only says how wide it is keeps the rest of the theme's.
    const own = shapeOf(box('<a:noFill/><a:ln w="100"/>', style), { styles });
    expect(own).toMatchObject({ line: { ...line, w: 100 } });
    expect(own.fill).toBeUndefined();
    expect(shapeOf(box('<a:ln><a:noFill/></a:ln>', style), { styles }).line).toBeUndefined();
    const fading = `<a:gsLst><a:gs pos="0"><a:srgbClr val="0000FF"><a:alpha val="0"/></a:srgbClr></a:gs>
      <a:gs pos="60000"><a:srgbClr val="0000FF"/></a:gs></a:gsLst>`;
    const faded = shapeOf(box(`<a:ln><a:gradFill>${fading}</a:gradFill></a:ln>`)).line;
    expect(faded).toEqual({ c: [0, 0, 255], w: 9525 });
  });

  it('are those of a group, of the slide, or of what is laid over a texture, where a shape says so', () => {
    const colour = (digits: string) => `<a:solidFill><a:srgbClr val="${digits}"/></a:solidFill>`;
    const overlay = `<a:effectLst><a:fillOverlay blend="mult">${colour('010101')}</a:fillOverlay></a:effectLst>`;
    const ofSlide = box('').replace('<p:sp>', '<p:sp useBgFill="1">');
    const members = box('<a:grpFill/>') + ofSlide + box(`<a:blipFill/>${overlay}`);
    const group = `<p:grpSp>${names(9)}<p:grpSpPr>${colour('020202')}</p:grpSpPr>${members}</p:grpSp>`;
    const layout = tree('', `<p:bg><p:bgPr>${colour('030303')}</p:bgPr></p:bg>`);
    expect(sceneOf(group, { layout })?.shapes.map(({ fill }) => fill?.[0])).toEqual([2, 3, 1]);
  });

  it('make a pattern', () => {
    const colours =
      '<a:fgClr><a:srgbClr val="010203"/></a:fgClr><a:bgClr><a:srgbClr val="040506"/></a:bgClr>';
    const { pat } = shapeOf(box(`<a:pattFill prst="horz">${colours}</a:pattFill>`));
    expect(pat).toEqual({ fg: [1, 2, 3], bg: [4, 5, 6], bits: 'ff00000000000000', cv: 125 });
  });

  it('run into each other', () => {
    const stops = `<a:gsLst><a:gs pos="100000"><a:srgbClr val="0000FF"/></a:gs>
      <a:gs pos="0"><a:srgbClr val="FF0000"><a:alpha val="20000"/></a:srgbClr></a:gs></a:gsLst>`;
    const s = [
      [0, 255, 0, 0, 20_000],
      [100_000, 0, 0, 255],
    ];
    expect(shapeOf(box(`<a:gradFill>${stops}<a:lin ang="5400000"/></a:gradFill>`)).grad).toEqual({
      a: 5_400_000,
      s,
    });
    const corner = '<a:path path="circle"><a:fillToRect l="100000" t="100000"/></a:path>';
    expect(shapeOf(box(`<a:gradFill>${stops}${corner}</a:gradFill>`)).grad).toEqual({
      pt: true,
      pc: [100_000, 100_000],
      s,
    });
  });
});

describe('where shapes stand', () => {
  const group = (transform: string, members: string, id = 9) =>
    `<p:grpSp>${names(id)}<p:grpSpPr>${transform}</p:grpSpPr>${members}</p:grpSp>`;
  const space = (own: string, child: string) =>
    own.replace('</a:xfrm>', `${child.replace(/off/, 'chOff').replace(/ext/, 'chExt')}</a:xfrm>`);
  const inner = '<a:off x="100" y="100"/><a:ext cx="200" cy="100"/>';
  const member = box(xfrm(100, 100, 50, 50, 'rot="600000"'));

  it.each([
    // Twice as large: the member in the upper left corner stays there.
    ['grows', xfrm(0, 0, 400, 200), { x: 0, y: 0, w: 100, h: 100, rot: 600_000 }],
    // In the mirror it stands at the right, and leans to the other side.
    ['is mirrored', xfrm(0, 0, 400, 200, 'flipH="1"'), { x: 300, y: 0, fliph: 1, rot: 21_000_000 }],
    // A quarter of a turn brings the upper left corner to the upper right one.
    ['is turned', xfrm(0, 0, 400, 200, 'rot="5400000"'), { x: 200, y: -100, rot: 6_000_000 }],
  ])('in a group that %s', (_, transform, expected) => {
    const shape = shapeOf(group(space(transform, inner), member));
    expect(shape).toMatchObject({ ...expected, groups: [9] });
  });

  it('in a group within a group', () => {
    const whole = group(space(xfrm(0, 0, 400, 200), inner), member, 8);
    const outer = space(xfrm(500, 0, 200, 100), '<a:off x="0" y="0"/><a:ext cx="400" cy="200"/>');
    expect(shapeOf(group(outer, whole))).toMatchObject({
      x: 500,
      y: 0,
      w: 50,
      h: 50,
      groups: [9, 8],
    });
  });

  it('with a text that stands elsewhere, and upright where the shape is turned', () => {
    const body = '<p:txBody><a:bodyPr/><a:p><a:r><a:t>Step</a:t></a:r></a:p></p:txBody>';
    const elsewhere = xfrm(5, 6, 70, 80, 'rot="-5400000"').replaceAll('a:xfrm', 'p:txXfrm');
    const turned = box(xfrm(0, 0, 80, 70, 'rot="5400000"'), body + elsewhere);
    const [shape, text] = sceneOf(turned)?.shapes ?? [];
    expect(shape).toMatchObject({ x: 0, rot: 5_400_000 });
    expect(shape?.paras).toBeUndefined();
    expect(text).toMatchObject({ id: 2, x: 5, y: 6, w: 70, h: 80, paras: [[{ t: 'Step' }]] });
    expect(text?.rot).toBeUndefined();
  });

  it('as layout and master say of the place that they fill', () => {
    const place = (type: string, properties: string) =>
      `<p:sp>${names(3, `<p:ph ${type}/>`)}<p:spPr>${properties}</p:spPr></p:sp>`;
    const around = {
      layout: tree(place('type="body" idx="4"', xfrm(1, 2, 3, 4)) + place('idx="5"', '')),
      master: tree(
        place('type="title"', xfrm(5, 6, 7, 8)) +
          place(
            'type="body"',
            `${xfrm(9, 9, 9, 9)}<a:solidFill><a:srgbClr val="010203"/></a:solidFill>`,
          ),
      ),
    };
    expect(shapeOf(place('idx="4" type="body"', ''), around)).toMatchObject({
      x: 1,
      fill: [1, 2, 3],
    });
    expect(shapeOf(place('idx="5"', ''), around)).toMatchObject({ x: 9 });
    expect(shapeOf(place('type="ctrTitle"', ''), around)).toMatchObject({ x: 5, h: 8 });
    // The places themselves are not part of the picture.
    expect(sceneOf('', around)).toEqual({ shapes: [] });
  });
});

describe('the outline of a shape', () => {
  it('has the values with which a preset was changed, in their order', () => {
    const guide = (name: string, value: number) => `<a:gd name="${name}" fmla="val ${value}"/>`;
    const form = (guides: string) =>
      shapeOf(box(`<a:prstGeom prst="star5"><a:avLst>${guides}</a:avLst></a:prstGeom>`));
    expect(form(guide('adj', 7))).toMatchObject({ geom: 'star5', adj: [7] });
    expect(form(guide('adj2', 7)).adj).toEqual([null, 7]);
    expect(form('').adj).toBeUndefined();
  });

  it('may be drawn by hand, with numbers that follow its size', () => {
    const path = `<a:custGeom><a:avLst/><a:gdLst><a:gd name="half" fmla="*/ w 1 2"/></a:gdLst><a:pathLst>
      <a:path stroke="0"><a:moveTo><a:pt x="half" y="t"/></a:moveTo>
      <a:arcTo wR="half" hR="vc" stAng="3cd4" swAng="cd4"/><a:close/></a:path></a:pathLst></a:custGeom>`;
    const [drawn] = shapeOf(box(xfrm(0, 0, 200, 100) + path)).paths ?? [];
    expect(drawn).toMatchObject({ w: 200, h: 100, st: 0 });
    // From the top to the right side, by a quarter of an ellipse.
    expect(drawn?.c).toEqual([[0, 100, 0], [2, 155, 0, 200, 22, 200, 50], [4]]);
  });
});

describe('pictures', () => {
  const files = { 'media/photo.png': 'photo', 'media/film.mp4': 'film' };
  const links = {
    photo: ['image', 'media/photo.png'],
    film: ['media', 'media/film.mp4'],
    away: ['image', 'https://example.org/photo.png'],
  } as const;
  const picture = (blip: string, more = '', properties = '') =>
    `<p:pic><p:nvPicPr><p:cNvPr id="4" name="" descr="A lake"/><p:nvPr>${more}</p:nvPr></p:nvPicPr>
      <p:blipFill>${blip}</p:blipFill><p:spPr>${xfrm(0, 0, 10, 10)}${properties}</p:spPr></p:pic>`;

  it('are cut, coloured and seen through', () => {
    const blip = `<a:blip r:embed="photo"><a:alphaModFix amt="40000"/><a:grayscl/>
      <a:clrChange><a:clrFrom><a:srgbClr val="FFFFFF"/></a:clrFrom>
      <a:clrTo><a:srgbClr val="FFFFFF"><a:alpha val="0"/></a:srgbClr></a:clrTo></a:clrChange></a:blip>
      <a:srcRect l="10000" b="25000"/>`;
    expect(shapeOf(picture(blip), { files, links })).toMatchObject({
      img: 'photo.png',
      alt: 'A lake',
      crop: { l: 10_000, t: 0, r: 0, b: 25_000 },
      ia: 40_000,
      recolour: [{ k: 'gray' }, { k: 'chg', from: [255, 255, 255], to: [255, 255, 255], ta: 0 }],
    });
  });

  it('come with their bytes, each once, and only those that the file holds', () => {
    const shown = picture('<a:blip r:embed="photo"/>');
    const slides = [slide(shown + shown), slide(picture('<a:blip r:embed="away"/>'))];
    const { media } = readDeck(deckOf({ slides, files, links }));
    expect([...media.keys()]).toEqual(['photo.png']);
    expect(new TextDecoder().decode(media.get('photo.png'))).toBe('photo');
  });

  it('stand for films', () => {
    const film =
      '<a:videoFile r:link="away"/><p:extLst><p:ext><p:media r:embed="film"/></p:ext></p:extLst>';
    expect(shapeOf(picture('<a:blip r:embed="photo"/>', film), { files, links })).toMatchObject({
      img: 'photo.png',
      media: { kind: 'video', file: 'film.mp4' },
    });
  });

  it('stand for the objects of other programs, as old files keep them', () => {
    const object = `<p:graphicFrame><p:nvGraphicFramePr><p:cNvPr id="6" name="Sheet"/><p:nvPr/>
      </p:nvGraphicFramePr><p:xfrm><a:off x="1" y="2"/><a:ext cx="3" cy="4"/></p:xfrm><a:graphic>
      <a:graphicData><p:oleObj spid="_s1" name="Worksheet"/></a:graphicData></a:graphic></p:graphicFrame>`;
    const drawing = {
      'old.vml':
        '<xml xmlns:o="urn:o"><shape o:spid="_s1"><imagedata o:relid="photo"/></shape></xml>',
      '_rels/old.vml.rels': `<Relationships><Relationship Id="photo" Target="media/photo.png"/></Relationships>`,
    };
    const old = {
      files: { ...files, ...drawing },
      links: { old: ['vmlDrawing', 'old.vml'] },
    } as const;
    const place = { id: 6, x: 1, y: 2, w: 3, h: 4 };
    expect(shapeOf(object, old)).toMatchObject({ ...place, img: 'photo.png' });
    expect(shapeOf(object)).toMatchObject({ ...place, unsupported: 'Worksheet' });
  });

  it('stand for players and buttons of that time, where their drawings say', () => {
    const drawing = {
      'old.vml': `<xml xmlns:o="urn:o"><shape o:spid="_x0000_s7" style='position:absolute;left:2pt;top:.5pt;
        width:3pt;height:4pt'><![if gte mso 9]><imagedata o:relid="photo"/><![endif]></shape></xml>`,
      '_rels/old.vml.rels': `<Relationships><Relationship Id="photo" Target="media/photo.png"/></Relationships>`,
    };
    const controls = '<p:controls><p:control spid="7" name="Player"/></p:controls>';
    const deck = deckOf({
      slides: [slide('').replace('</p:cSld>', `${controls}</p:cSld>`)],
      files: { ...files, ...drawing },
      links: { old: ['vmlDrawing', 'old.vml'] },
    });
    expect(readDeck(deck).slides[0]?.scene.shapes).toMatchObject([
      { name: 'Player', x: 25_400, y: 6350, w: 38_100, h: 50_800, img: 'photo.png' },
    ]);
  });

  it('fill shapes and backgrounds, those of the theme too', () => {
    const fill = (more: string) => `<a:blipFill><a:blip r:embed="photo"/>${more}</a:blipFill>`;
    const tiles = shapeOf(box(fill('<a:tile sx="50000"/>')), { files, links });
    expect(tiles.tilefill).toMatchObject({ img: 'photo.png', sx: 50_000, sy: 100_000 });
    // As wide again as the shape, so that half of it is seen.
    const wide = '<a:stretch><a:fillRect l="-50000" r="-50000"/></a:stretch>';
    const { imgfill } = shapeOf(box(fill(wide)), { files, links });
    expect(imgfill).toEqual({ img: 'photo.png', crop: { l: 25_000, t: 0, r: 25_000, b: 0 } });
    const duotone = `<a:blipFill><a:blip r:embed="photo"><a:duotone><a:schemeClr val="phClr"/>
      <a:srgbClr val="000000"/></a:duotone></a:blip></a:blipFill>`;
    const styles = `<a:fmtScheme><a:bgFillStyleLst>${fill('')}${duotone}</a:bgFillStyleLst></a:fmtScheme>`;
    const behind = (number: number) => {
      const ground = `<p:bg><p:bgRef idx="${number}"><a:schemeClr val="bg1"/></p:bgRef></p:bg>`;
      return sceneOf('', { styles, master: tree('', ground), files, links });
    };
    expect(behind(1001)).toEqual({ shapes: [], bgimg: 'photo.png' });
    // A background in other colours is drawn as the first shape behind all others.
    const recolour = [
      {
        k: 'duo',
        c: [
          [255, 255, 255],
          [0, 0, 0],
        ],
      },
    ];
    expect(behind(1002)).toMatchObject({ backdrop: [{ w: 1000, h: 500, imgfill: { recolour } }] });
  });
});
