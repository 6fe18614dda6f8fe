import type { OfficePackage } from '../../office/officePackage.ts';
import { escapeText } from '../../office/xmlEscapes.ts';
import { newWorkbook, type NewCell } from '../../sheets/newWorkbook.ts';
import { colName } from '../../sheets/references.ts';
import { A, CHART, R } from '../../office/names.ts';
import { putBytes, putXml } from './deckParts.ts';
import type { NewChart } from './newSlide.ts';
import { HAIRLINE, QUIET, solid } from './template/theme.ts';

/** Puts a chart into the file, with the workbook by which people change its values. */
export function putChart(file: OfficePackage, part: string, chart: NewChart): void {
  const workbook = part.replace(/charts\/(.*)\.xml$/, 'embeddings/$1.xlsx');
  putBytes(file, workbook, 'workbook', newWorkbook([{ name: SHEET, rows: cellsOf(chart) }]));
  const data = file.relate(part, 'package', workbook);
  putXml(
    file,
    part,
    'chart',
    `<c:chartSpace xmlns:c="${CHART}" xmlns:a="${A}" xmlns:r="${R}"><c:roundedCorners val="0"/><c:chart>${title(chart)}<c:plotArea><c:layout/>${plot(chart)}</c:plotArea>${legend(chart)}<c:plotVisOnly val="1"/><c:dispBlanksAs val="gap"/></c:chart>${letters(1400)}<c:externalData r:id="${data}"><c:autoUpdate val="0"/></c:externalData></c:chartSpace>`,
  );
}

const SHEET = 'Sheet1';

function cellsOf({ categories, series }: NewChart): NewCell[][] {
  const names = series.map(({ name }): NewCell => ({ value: asText(name), look: 'heading' }));
  const rows = categories.map((category, at) => [
    { value: asText(category) },
    ...series.map(({ values }): NewCell => ({ value: values[at] ?? null })),
  ]);
  return [[{ value: null }, ...names], ...rows];
}

/** A name that begins as formulas do stays a name. */
const asText = (name: string) => name.replace(/^=/, ' =');

const letters = (size: number, fill = QUIET) =>
  `<c:txPr><a:bodyPr/><a:lstStyle/><a:p><a:pPr><a:defRPr sz="${size}">${fill}</a:defRPr></a:pPr><a:endParaRPr/></a:p></c:txPr>`;

/** What a single series counts; several have a legend. */
function title({ series: [first, ...more] }: NewChart): string {
  if (!first?.name || more.length > 0) return '<c:autoTitleDeleted val="1"/>';
  const look = `<a:defRPr sz="1600" b="0">${QUIET}</a:defRPr>`;
  const text = `<a:r>${look.replaceAll('defRPr', 'rPr')}<a:t>${escapeText(first.name)}</a:t></a:r>`;
  return `<c:title><c:tx><c:rich><a:bodyPr/><a:lstStyle/><a:p><a:pPr>${look}</a:pPr>${text}</a:p></c:rich></c:tx><c:overlay val="0"/></c:title><c:autoTitleDeleted val="0"/>`;
}

/** Several series need their names; the slices of a pie those of the categories. */
function legend({ form, series }: NewChart): string {
  if (series.length < 2 && form !== 'pie') return '';
  const place = form === 'pie' ? 'r' : 'b';
  return `<c:legend><c:legendPos val="${place}"/><c:overlay val="0"/>${letters(1600, solid('tx1'))}</c:legend>`;
}

const AXES = '<c:axId val="1"/><c:axId val="2"/>';

function plot(chart: NewChart): string {
  const { form } = chart;
  const series = allSeries(chart);
  if (form === 'pie') {
    return `<c:pieChart><c:varyColors val="1"/>${series}<c:firstSliceAng val="0"/></c:pieChart>`;
  }
  const drawn =
    form === 'line'
      ? `<c:lineChart><c:grouping val="standard"/><c:varyColors val="0"/>${series}<c:marker val="1"/>${AXES}</c:lineChart>`
      : `<c:barChart><c:barDir val="${form === 'bars' ? 'bar' : 'col'}"/><c:grouping val="clustered"/><c:varyColors val="0"/>${series}<c:gapWidth val="60"/>${AXES}</c:barChart>`;
  return drawn + axes(chart);
}

/** Where each value is written beside its column, there is no need for an axis of values. */
const writesValues = ({ form, series }: NewChart) => form === 'pie' || series.length === 1;

function axes(chart: NewChart): string {
  const lies = chart.form === 'bars';
  const [below, beside] = lies ? ['l', 'b'] : ['b', 'l'];
  const gone = writesValues(chart);
  const line = (fill: string) => `<c:spPr><a:ln w="9525">${fill}</a:ln></c:spPr>`;
  const grid = gone ? '' : `<c:majorGridlines>${line(HAIRLINE)}</c:majorGridlines>`;
  const marks = '<c:majorTickMark val="none"/><c:minorTickMark val="none"/>';
  // Bars begin at the top, as one reads.
  const order = lies ? 'maxMin' : 'minMax';
  return (
    `<c:catAx><c:axId val="1"/><c:scaling><c:orientation val="${order}"/></c:scaling><c:delete val="0"/><c:axPos val="${below}"/><c:numFmt formatCode="General" sourceLinked="0"/>${marks}<c:tickLblPos val="low"/>${line(HAIRLINE)}${letters(1400, solid('tx1'))}<c:crossAx val="2"/><c:crosses val="autoZero"/></c:catAx>` +
    `<c:valAx><c:axId val="2"/><c:scaling><c:orientation val="minMax"/></c:scaling><c:delete val="${gone ? 1 : 0}"/><c:axPos val="${beside}"/>${grid}<c:numFmt formatCode="General" sourceLinked="0"/>${marks}<c:tickLblPos val="nextTo"/><c:spPr><a:ln><a:noFill/></a:ln></c:spPr><c:crossAx val="1"/><c:crosses val="${lies ? 'max' : 'autoZero'}"/></c:valAx>`
  );
}

function allSeries(chart: NewChart): string {
  const { form, categories, series } = chart;
  const last = categories.length + 1;
  const named = cached('str', `$A$2:$A$${last}`, categories);
  return series
    .map(({ name, values }, at) => {
      const column = colName(at + 2);
      const held = categories.map((_, index) => values[index]);
      const numbers = cached('num', `$${column}$2:$${column}$${last}`, held);
      const title = cached('str', `$${column}$1`, [name]);
      return `<c:ser><c:idx val="${at}"/><c:order val="${at}"/><c:tx>${title}</c:tx>${lookOf(chart, at)}${labels(chart)}<c:cat>${named}</c:cat><c:val>${numbers}</c:val>${form === 'line' ? '<c:smooth val="0"/>' : ''}</c:ser>`;
    })
    .join('');
}

function cached(
  kind: 'str' | 'num',
  cells: string,
  values: readonly (string | number | undefined)[],
): string {
  const points = values.map((value, at) =>
    value === undefined ? '' : `<c:pt idx="${at}"><c:v>${escapeText(String(value))}</c:v></c:pt>`,
  );
  const format = kind === 'num' ? '<c:formatCode>General</c:formatCode>' : '';
  return `<c:${kind}Ref><c:f>${SHEET}!${cells}</c:f><c:${kind}Cache>${format}<c:ptCount val="${values.length}"/>${points.join('')}</c:${kind}Cache></c:${kind}Ref>`;
}

function lookOf({ form, categories }: NewChart, at: number): string {
  const colour = (place: number) => solid(`accent${(place % 6) + 1}`);
  if (form === 'line') {
    const line = `<c:spPr><a:ln w="31750" cap="rnd">${colour(at)}<a:round/></a:ln></c:spPr>`;
    return `${line}<c:marker><c:symbol val="circle"/><c:size val="7"/><c:spPr>${colour(at)}<a:ln><a:noFill/></a:ln></c:spPr></c:marker>`;
  }
  if (form !== 'pie') return `<c:spPr>${colour(at)}</c:spPr><c:invertIfNegative val="0"/>`;
  const edge = `<a:ln w="19050">${solid('bg1')}</a:ln>`;
  return categories
    .map((_, slice) => {
      const look = `<c:spPr>${colour(slice)}${edge}</c:spPr>`;
      return `<c:dPt><c:idx val="${slice}"/><c:bubble3D val="0"/>${look}</c:dPt>`;
    })
    .join('');
}

function labels(chart: NewChart): string {
  if (!writesValues(chart)) return '';
  const isPie = chart.form === 'pie';
  const place = isPie ? 'inEnd' : chart.form === 'line' ? 't' : 'outEnd';
  const ink = letters(1600, solid(isPie ? 'bg1' : 'tx1'));
  return `<c:dLbls><c:numFmt formatCode="General" sourceLinked="0"/><c:spPr><a:noFill/><a:ln><a:noFill/></a:ln></c:spPr>${ink}<c:dLblPos val="${place}"/><c:showLegendKey val="0"/><c:showVal val="1"/><c:showCatName val="0"/><c:showSerName val="0"/><c:showPercent val="0"/><c:showBubbleSize val="0"/></c:dLbls>`;
}
