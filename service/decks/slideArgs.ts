import type { NewPoint, NewSlide } from '@dovrane/engines/deck/write/newSlide.ts';
import * as v from 'valibot';
import type { Picture } from '../documents/readyPictures.ts';
import { readWords } from './readWords.ts';

const some = <Item extends v.GenericSchema>(item: Item) => v.pipe(v.array(item), v.minLength(1));

const MOST_ROWS = 16;
const MOST_COLUMNS = 8;

/** A slide as agents describe it. */
export const slideArgs = v.pipe(
  v.object({
    title: v.string(),
    kind: v.pipe(
      v.optional(v.picklist(['title', 'section', 'content']), 'content'),
      v.description('The first slide is the “title”; a “section” opens a part'),
    ),
    points: v.optional(
      v.pipe(
        v.array(v.string()),
        v.description(
          'Short. “- ” in front puts one below the one before. **Bold**, [links](https://example.org), [links to slides](#3). On title and section slides: the line below the title',
        ),
      ),
    ),
    steps: v.optional(v.pipe(v.boolean(), v.description('The points enter one by one'))),
    table: v.optional(
      v.pipe(
        some(v.array(v.union([v.string(), v.number()]))),
        v.description('Row by row; the first one names the columns'),
      ),
    ),
    chart: v.optional(
      v.object({
        form: v.picklist(['columns', 'bars', 'line', 'pie']),
        categories: some(v.string()),
        series: some(
          v.object({
            name: v.pipe(v.string(), v.description('With its unit')),
            values: v.pipe(v.array(v.number()), v.description('One a category')),
          }),
        ),
      }),
    ),
    picture: v.optional(
      v.object({
        file: v.pipe(v.string(), v.description('A file of the conversation')),
        shows: v.pipe(v.string(), v.description('For whoever does not see it')),
      }),
    ),
    notes: v.optional(v.pipe(v.string(), v.description('For the speaker alone'))),
  }),
  v.check(
    ({ table, chart, picture }) => [table, chart, picture].filter(Boolean).length < 2,
    'A slide has room for one table, chart or picture',
  ),
  v.check(
    ({ table = [] }) =>
      table.length <= MOST_ROWS && table.every((row) => row.length <= MOST_COLUMNS),
    `A table on a slide can be read up to ${MOST_ROWS} rows and ${MOST_COLUMNS} columns`,
  ),
);

export type SlideArgs = v.InferOutput<typeof slideArgs>;

export function slideOf(args: SlideArgs, pictures: ReadonlyMap<string, Picture>): NewSlide {
  const { title, kind, points, steps, notes } = args;
  const shows = shownOn(args, pictures);
  return {
    title,
    kind,
    ...(points && { points: points.map(pointOf) }),
    ...(steps && { steps }),
    ...(shows && { shows }),
    ...(notes && { notes }),
  };
}

function pointOf(point: string): NewPoint {
  const [, below] = /^[-–•]\s+(.+)$/su.exec(point) ?? [];
  return { words: readWords(below ?? point), level: below === undefined ? 0 : 1 };
}

function shownOn(
  { table, chart, picture }: SlideArgs,
  pictures: ReadonlyMap<string, Picture>,
): NewSlide['shows'] {
  if (table) {
    return { kind: 'table', rows: table.map((row) => row.map((cell) => readWords(String(cell)))) };
  }
  if (chart) return { kind: 'chart', ...chart };
  const found = picture && pictures.get(picture.file);
  return found && { kind: 'picture', ...found, alt: picture.shows };
}
