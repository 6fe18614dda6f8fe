import type { Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { formatNumber } from '#lib/core/numberTexts.ts';
import { tool } from '../../area/tool.ts';
import { seriesOf, type Series } from '../tables/chartSeries.ts';
import { cleanTable } from '../tables/cleanTable.ts';
import { drawChart, type Chart } from '../tables/drawChart.ts';
import { amount, day, phrasesIn, plainWords, titleOf } from '../tables/phrases.ts';
import { isFilePath } from '../threadFiles.ts';
import { filePath } from '../filePath.ts';
import { storeFile } from '../keptFile.ts';
import { nameOf, openTable } from './openedFile.ts';
import {
  BY,
  CHANGED,
  CHART,
  CLEANED,
  COUNT,
  GROUPINGS,
  LEFT_OUT,
  NO_CHART,
  NO_PLACE,
  OTHERS,
  WITHOUT,
} from './tableWords.ts';
import { takenByWriting } from '../takenFiles.ts';
import { viewFile } from './viewFile.ts';

const table = v.pipe(filePath, v.description('The table: a .csv or .tsv file of the conversation'));
const title = (does: string) => v.optional(v.pipe(v.string(), v.description(does)));

/** What agents do with files that people hand over. */
export const tableTools = {
  view: tool({
    does: 'Says what a file is as a whole. Of a table (.csv, .tsv): its columns, exact sums, gaps and double rows; of a text (.md, .txt): its length and headings; of a presentation (.pptx): what its slides say; of a picture: its size and date.',
    args: v.object({ path: filePath }),
    act: (call, { path }) => viewFile(call, path),
  }),

  clean_table: tool({
    does: 'Writes a cleaned copy of a table: without double and empty rows, with plain numbers and dates. The table itself stays as it is.',
    args: v.object({
      src: table,
      path: v.pipe(filePath, v.description('Where the copy goes: "tables/budget-clean.csv"')),
    }),
    changes: 'files',
    takes: (call, { path }) => takenByWriting(call, path),
    async act(call, { src, path }) {
      const { locale } = call.run;
      const say = phrasesIn(locale);
      if (!isFilePath(path) || path === src) return { ok: false, output: say(NO_PLACE, { path }) };
      const opened = await openTable(call, src);
      if (!opened.ok) return opened;
      const { text, rows, changed } = await cleanTable(opened.what, call.stopped);
      const doubles = opened.what.doubles.length;
      const counted = (n: number) => ({ n, count: formatNumber(n, locale) });
      const output = [
        say(CLEANED, { path, ...counted(rows) }),
        ...(doubles > 0 ? [say(LEFT_OUT, counted(doubles))] : []),
        ...(changed > 0 ? [say(CHANGED, counted(changed))] : []),
      ].join(' ');
      return { ok: true, output, facts: { lines: rows }, store: () => storeFile(call, path, text) };
    },
  }),

  draw_chart: tool({
    does: 'Draws a table as a chart with bars, into a PNG file. It adds up one column by another, and finds both by itself when they are not named.',
    args: v.object({
      src: table,
      path: v.pipe(filePath, v.description('Where the picture goes: "charts/budget.png"')),
      values: title('The title of the column with the numbers'),
      by: title('The title of the column by which they are added up, such as a date or a category'),
    }),
    changes: 'files',
    takes: (call, { path }) => takenByWriting(call, path),
    async act(call, { src, path, values, by }) {
      const { locale } = call.run;
      const say = phrasesIn(locale);
      if (!isFilePath(path) || !/\.png$/i.test(path)) {
        return { ok: false, output: say(NO_PLACE, { path }) };
      }
      const opened = await openTable(call, src);
      if (!opened.ok) return opened;
      const series = await seriesOf(opened.what, { values, by }, call.stopped);
      if (!series) return { ok: false, output: say(NO_CHART, { name: plainWords(nameOf(src)) }) };
      const chart = chartOf(series, nameOf(src), locale);
      const png = await drawChart(chart);
      const output = [
        say(CHART, { name: nameOf(path), title: plainWords(chart.title) }),
        ...(series.missing > 0
          ? [say(WITHOUT, { n: series.missing, count: formatNumber(series.missing, locale) })]
          : []),
      ].join(' ');
      return { ok: true, output, store: () => storeFile(call, path, png) };
    },
  }),
};

/** The chart with its words in the person's language. */
function chartOf(series: Series, name: string, locale: Locale): Chart {
  const { values, by, grouping, bars, decimals, others } = series;
  const say = phrasesIn(locale);
  const unit = values?.holds.kind === 'numbers' ? values.holds.unit : '';
  const what = values ? titleOf(values, say) : say(COUNT);
  const group = grouping === 'column' ? titleOf(by, say) : say(GROUPINGS[grouping]);
  const bar = (label: string, value: number) => ({
    label,
    value,
    text: amount(value, locale, decimals),
  });
  return {
    title: say(BY, { what, by: group }),
    note: [name, unit].filter(Boolean).join(' · '),
    bars: [
      ...bars.map((one) => bar(stretchName(one.name, grouping, locale), one.value)),
      ...(others ? [bar(say(OTHERS, { n: others.count }), others.value)] : []),
    ],
    upright: grouping !== 'column',
  };
}

function stretchName(name: string, grouping: Series['grouping'], locale: Locale): string {
  if (grouping === 'day') return day(name, locale).replace(/\s*\d{4}$/, '');
  if (grouping !== 'month') return name;
  const month = new Intl.DateTimeFormat(locale, {
    month: 'short',
    year: '2-digit',
    timeZone: 'UTC',
  });
  return month.format(Date.parse(`${name}-01`));
}
