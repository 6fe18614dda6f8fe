import { expect, test } from 'vitest';
import { readDeck } from '../readDeck.ts';
import { deckOf, slide } from '../samples/deckOf.ts';
import { slideOf } from '../text/samples/slideOf.ts';

const frame = (content: string) =>
  '<p:graphicFrame><p:nvGraphicFramePr><p:cNvPr id="4" name="Figure"/></p:nvGraphicFramePr>' +
  '<p:xfrm><a:off x="100" y="0"/><a:ext cx="9" cy="9"/></p:xfrm>' +
  `<a:graphic><a:graphicData>${content}</a:graphicData></a:graphic></p:graphicFrame>`;

const cache = (kind: string, values: readonly string[], format = '') =>
  `<c:${kind}Ref><c:${kind}Cache>${format && `<c:formatCode>${format}</c:formatCode>`}<c:ptCount val="${values.length}"/>${values
    .map((value, at) => value && `<c:pt idx="${at}"><c:v>${value}</c:v></c:pt>`)
    .join('')}</c:${kind}Cache></c:${kind}Ref>`;

const series = (name: string, values: readonly string[], more = '') =>
  `<c:ser><c:tx>${cache('str', [name])}</c:tx>${more}<c:val>${cache('num', values)}</c:val></c:ser>`;

function shapesOf(plots: string, { title = '', style = '', behind = '' } = {}) {
  const xml = `<c:chartSpace>${style}<c:chart>${title}<c:plotArea>${plots}</c:plotArea></c:chart>${behind}</c:chartSpace>`;
  return slideOf(frame('<c:chart r:id="chart"/>'), { parts: { chart: { type: 'chart', xml } } });
}

const chartOf = (plots: string, title = '', style = '') =>
  shapesOf(plots, { title, style })[0]?.chart;

const red = '<c:spPr><a:solidFill><a:srgbClr val="ff0000"/></a:solidFill></c:spPr>';

test('a chart has the values that the file remembers, and a gap counts as nothing', () => {
  const days = `<c:cat>${cache('num', ['45292', '45293'], 'd\\-mmm\\-yy')}</c:cat>`;
  const bars = `<c:barChart><c:barDir val="bar"/>${series('Sold', ['2.5', ''], days)}${series('Lost', ['-1', '3'], red)}</c:barChart>`;
  const title =
    '<c:title><c:tx><c:rich><a:p><a:r><a:t>Two </a:t></a:r><a:r><a:t>days</a:t></a:r></a:p></c:rich></c:tx></c:title>';
  expect(chartOf(bars, title)).toEqual({
    kind: 'bar',
    dir: 1,
    series: [
      { name: 'Sold', vals: [2.5, 0], c: '4f81bd' },
      { name: 'Lost', vals: [-1, 3], c: 'ff0000' },
    ],
    cats: ['1-Jan-24', '2-Jan-24'],
    legend: 0,
    title: 'Two days',
  });
});

test('the slices of a pie have their own colours, and it bears the name of its series', () => {
  const slice = `<c:dPt><c:idx val="1"/>${red}</c:dPt>`;
  const names = `<c:cat>${cache('str', ['a', 'b'])}</c:cat>`;
  const pie = chartOf(
    `<c:pieChart>${series('Share', ['1', '2'], slice + names)}</c:pieChart>`,
    '<c:title/>',
  );
  expect(pie).toMatchObject({ kind: 'pie', colours: ['4f81bd', 'ff0000'], title: 'Share' });
});

test.each([
  ['none', '', '', 0],
  ['its own', '', '<c:legend/>', undefined],
  ['names beside its slices', '<c:dLbls><c:showCatName val="1"/></c:dLbls>', '', undefined],
])('a pie with %s has a legend only where its file names the slices', (_, labels, legend, kept) => {
  const pie = `<c:pieChart>${series('Share', ['1', '2'], labels)}</c:pieChart>`;
  expect(chartOf(pie, legend)?.legend).toBe(kept);
});

test.each([
  ['the theme, one after the other', '', ['4f81bd', 'c0504d']],
  ['greys', '<c:style val="1"/>', ['9c9c9c', 'c6c6c6']],
  ['one colour of the theme, from dark to light', '<c:style val="12"/>', ['aa4643', 'd19493']],
])('series without colours have those of the chart’s style: %s', (_, style, colours) => {
  const bars = `<c:barChart>${series('One', ['1'])}${series('Two', ['2']).replace('<c:ser>', '$&<c:idx val="1"/>')}</c:barChart>`;
  expect(chartOf(bars, '', style)?.series.map(({ c }) => c)).toEqual(colours);
});

test('a title that somebody emptied stays empty', () => {
  const title = '<c:title><c:tx><c:rich><a:p/></c:rich></c:tx></c:title>';
  expect(chartOf(`<c:barChart>${series('One', ['1'])}</c:barChart>`, title)?.title).toBeUndefined();
});

test('a chart stands on its own ground', () => {
  const [shape] = shapesOf('<c:barChart/>', { behind: red });
  expect(shape).toMatchObject({ geom: 'rect', fill: [255, 0, 0] });
});

test('shares are written as percent', () => {
  const share = series('Share', ['0.5']).replace(
    '<c:val><c:numRef><c:numCache>',
    '$&<c:formatCode>0.0%</c:formatCode>',
  );
  expect(chartOf(`<c:barChart>${share}</c:barChart>`)).toMatchObject({ percent: 1 });
});

test('series stand on one another where the file says so, but not on those of another kind', () => {
  const bars = `<c:barChart><c:grouping val="stacked"/>${series('Sold', ['2'])}</c:barChart>`;
  expect(chartOf(bars)?.stack).toBe('sum');
  expect(chartOf(bars.replace('stacked', 'percentStacked'))?.stack).toBe('share');
  expect(chartOf(bars.replace('stacked', 'clustered'))?.stack).toBeUndefined();
  expect(chartOf(`${bars}<c:lineChart>${series('All', ['2'])}</c:lineChart>`)?.stack).toBe(
    undefined,
  );
});

test('words on a dark slide are light', () => {
  const light = '<a:solidFill><a:srgbClr val="eeeeff"/></a:solidFill>';
  const letters = `<c:txPr><a:p><a:pPr><a:defRPr>${light}</a:defRPr></a:pPr></a:p></c:txPr>`;
  const bars = `<c:barChart>${series('Sold', ['2'])}</c:barChart>`;
  const inks = [bars, `${bars}<c:catAx>${letters}</c:catAx>`].map((plots) => chartOf(plots)?.ink);
  expect(inks).toEqual([undefined, 'eeeeff']);
});

test('a broken chart is named, and the slide stays', () => {
  const parts = { chart: { type: 'chart', xml: '<c:chartSpace>' } };
  expect(slideOf(frame('<c:chart r:id="chart"/>'), { parts })).toMatchObject([
    { unsupported: 'Figure' },
  ]);
});

test('a diagram shows the shapes that it was last drawn with', () => {
  const text = '<p:txBody><a:p><a:r><a:t>Step</a:t></a:r></a:p></p:txBody>';
  const place = '<p:spPr><a:xfrm><a:off x="5" y="6"/><a:ext cx="7" cy="8"/></a:xfrm></p:spPr>';
  const shapes = slideOf(frame('<dgm:relIds r:dm="data"/>'), {
    parts: {
      data: {
        type: 'diagramData',
        xml: '<dgm:dataModel><dgm:dataModelExt relId="drawing"/></dgm:dataModel>',
      },
      other: { type: 'diagramDrawing', xml: '<dgm:drawing></dgm:drawing>' },
      drawing: {
        type: 'diagramDrawing',
        xml: `<dgm:drawing><dgm:spTree><dgm:sp>${place}${text}</dgm:sp></dgm:spTree></dgm:drawing>`,
      },
    },
  });
  expect(shapes).toMatchObject([{ x: 105, y: 6, groups: [4], paras: [[{ t: 'Step' }]] }]);
});

test('what somebody drew on a chart stands there, however large the chart is now', () => {
  const line =
    '<sp><nvSpPr><cNvPr id="3" name="Goal"/></nvSpPr><spPr><a:xfrm flipV="1"><a:off x="50" y="30"/><a:ext cx="20" cy="0"/></a:xfrm><a:prstGeom prst="line"/></spPr></sp>';
  const anchor = `<relSizeAnchor><from><x>0.5</x><y>0.3</y></from><to><x>0.7</x><y>0.3</y></to>${line}</relSizeAnchor>`;
  const plot = `<c:barChart>${series('Sold', ['1', '21.5'])}</c:barChart>`;
  const layout = `<c:layout><c:manualLayout><c:layoutTarget val="inner"/><c:x val="0.1"/><c:y val="0.2"/><c:w val="0.8"/><c:h val="0.7"/></c:manualLayout></c:layout>`;
  const type =
    'http://schemas.openxmlformats.org/officeDocument/2006/relationships/chartUserShapes';
  const deck = deckOf({
    slides: [
      slide(frame('<c:chart r:id="chart"/>').replace('cx="9" cy="9"', 'cx="1000" cy="500"')),
    ],
    links: { chart: ['chart', 'chart.xml'] },
    files: {
      'chart.xml': `<c:chartSpace><c:chart><c:plotArea>${layout}${plot}</c:plotArea></c:chart></c:chartSpace>`,
      '_rels/chart.xml.rels': `<Relationships><Relationship Id="r" Type="${type}" Target="drawn.xml"/></Relationships>`,
      'drawn.xml': `<c:userShapes>${anchor}</c:userShapes>`,
    },
  });
  const [chart] = readDeck(deck).slides[0]?.scene.shapes ?? [];
  // The scale is that on which it was drawn.
  expect(chart?.chart).toMatchObject({ plot: { x: 0.1, y: 0.2, w: 0.8, h: 0.7 }, top: 25 });
  expect(chart?.drawn).toMatchObject([
    { name: 'Goal', geom: 'line', x: 500, y: 150, w: 200, h: 0, flipv: 1 },
  ]);
});

test('points that were measured anywhere have their places, those of an even scale stand in a row', () => {
  const points = (xs: readonly string[], look = '') =>
    `<c:ser>${look}<c:xVal>${cache('num', xs)}</c:xVal><c:yVal>${cache('num', ['1', '2', '3'])}</c:yVal></c:ser>`;
  const plot = (content: string) =>
    chartOf(`<c:scatterChart><c:scatterStyle val="lineMarker"/>${content}</c:scatterChart>`);
  const bare = '<c:spPr><a:ln><a:noFill/></a:ln></c:spPr>';
  const { series, cats } = plot(points(['5', '1', '2'], bare) + points(['1', '2', '9'])) ?? {};
  expect(cats).toEqual([]);
  expect(series?.map(({ xs, joined }) => [xs, joined])).toEqual([
    [[5, 1, 2], undefined],
    [[1, 2, 9], 1],
  ]);
  expect(plot(points(['1', '2', '3']))).toMatchObject({ cats: ['1', '2', '3'] });
});
