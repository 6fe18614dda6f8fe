import type { SectionRecord } from '../records.ts';
import type { ParagraphContent } from './content.ts';

/** Between the text and the edge of a screen. */
export const SCREEN_MARGIN = 16;
/** No canvas gets higher than phones can paint. */
const HIGHEST = 2400;

/** Text in the width of a screen: below each other, in one column, and without the margins of paper. */
export const onScreen = (section: SectionRecord, width: number): SectionRecord => ({
  from: section.from,
  type: 'continuous',
  w: width,
  h: HIGHEST,
  fits: true,
  mt: 0,
  mb: 0,
  ml: SCREEN_MARGIN,
  mr: SCREEN_MARGIN,
  hy: 0,
  fy: 0,
  titlePg: false,
  headers: [-1, -1, -1],
  footers: [-1, -1, -1],
  cols: 1,
  colGap: 0,
  colLine: false,
  fmt: section.fmt,
});

/** Indents and tabs leave the text most of a narrow room, and what floats stands below it. */
export function fitContent(content: ParagraphContent, width: number): ParagraphContent {
  const { props, pictures, shapes } = content;
  const room = width * TWIPS;
  const indent = Math.max(0, props.indL) + Math.max(0, props.indR);
  const less = Math.min(1, (room * MOST_INDENT) / (indent || 1));
  const last = Math.max(0, ...props.tabs.map(({ p }) => p));
  const closer = Math.min(1, room / (last || 1));
  return {
    ...content,
    props: {
      ...props,
      indL: props.indL * less,
      indR: props.indR * less,
      indF: props.indF * less,
      tabs: props.tabs.map((tab) => ({ ...tab, p: tab.p * closer })),
    },
    pictures: pictures.map((picture) => ({ ...picture, float: 'inline' })),
    shapes: shapes.flatMap((shape) =>
      // What lies behind a page, such as "Draft", belongs to its paper.
      shape.float === 'behind' && shape.blocks === 0 ? [] : [{ ...shape, float: 'inline' }],
    ),
  };
}
const TWIPS = 15;
const MOST_INDENT = 1 / 3;
