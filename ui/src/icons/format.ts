import { drawn, frame, plus, polygon, roundedRect, stroke, transposed, type Box } from './draw.ts';

/** The icons of text, paragraph and table commands; exported as the namespace `format`. */
export {
  faAlignCenter as alignCenter,
  faAlignJustify as alignJustify,
  faAlignLeft as alignStart,
  faAlignRight as alignEnd,
  faBold as bold,
  faFont as font,
  faHighlighter as highlight,
  faIndent as indentMore,
  faItalic as italic,
  faLink as link,
  faListOl as numberedList,
  faListUl as bulletList,
  faOutdent as indentLess,
  faParagraph as paragraph,
  faStrikethrough as strike,
  faSuperscript as footnote,
  faTable as table,
  faTextSlash as clear,
  faUnderline as underline,
} from '@fortawesome/free-solid-svg-icons';

const ROW_BARS: readonly Box[] = [
  [48, 48, 464, 160],
  [48, 352, 464, 464],
];
const CELL: Box = [48, 96, 464, 416];

export const formula = /* #__PURE__ */ drawn('dv-fx', () => [
  ...stroke(
    [
      [112, 456],
      [184, 128],
      [212, 84],
      [256, 60],
      [304, 60],
    ],
    48,
  ),
  ...stroke(
    [
      [104, 216],
      [264, 216],
    ],
    44,
  ),
  ...stroke(
    [
      [312, 256],
      [456, 448],
    ],
    48,
  ),
  ...stroke(
    [
      [456, 256],
      [312, 448],
    ],
    48,
  ),
]);

export const header = /* #__PURE__ */ drawn('dv-header', () => [
  frame([88, 32, 424, 480]),
  roundedRect([144, 88, 368, 152], 8),
]);

export const footer = /* #__PURE__ */ drawn('dv-footer', () => [
  frame([88, 32, 424, 480]),
  roundedRect([144, 360, 368, 424], 8),
]);

export const insertColumn = /* #__PURE__ */ drawn('dv-insert-column', () => [
  ...ROW_BARS.map((bar) => roundedRect(transposed(bar))),
  polygon(plus(256, 256, 72, 22)),
]);

export const insertRow = /* #__PURE__ */ drawn('dv-insert-row', () => [
  ...ROW_BARS.map((bar) => roundedRect(bar)),
  polygon(plus(256, 256, 72, 22)),
]);

export const lineSpacing = /* #__PURE__ */ drawn('dv-line-spacing', () => [
  polygon([
    [112, 24],
    [208, 136],
    [136, 136],
    [136, 376],
    [208, 376],
    [112, 488],
    [16, 376],
    [88, 376],
    [88, 136],
    [16, 136],
  ]),
  roundedRect([264, 72, 496, 128]),
  roundedRect([264, 228, 496, 284]),
  roundedRect([264, 384, 496, 440]),
]);

export const mergeCells = /* #__PURE__ */ drawn('dv-merge-cells', () => [
  frame(CELL, 32, 24),
  polygon([
    [112, 184],
    [208, 256],
    [112, 328],
  ]),
  polygon([
    [400, 184],
    [304, 256],
    [400, 328],
  ]),
]);

export const pageSize = /* #__PURE__ */ drawn('dv-page-size', () => [
  frame([88, 32, 424, 480]),
  roundedRect([108, 228, 312, 460], 16),
]);

export const splitCells = /* #__PURE__ */ drawn('dv-split-cells', () => [
  frame(CELL, 32, 24),
  roundedRect([240, 96, 272, 416], 0),
  polygon([
    [208, 184],
    [112, 256],
    [208, 328],
  ]),
  polygon([
    [304, 184],
    [400, 256],
    [304, 328],
  ]),
]);

export const textColour = /* #__PURE__ */ drawn('dv-text-colour', () => [
  polygon([
    [96, 352],
    [224, 48],
    [288, 48],
    [416, 352],
    [344, 352],
    [316, 280],
    [196, 280],
    [168, 352],
  ]) +
    polygon(
      [
        [220, 216],
        [256, 120],
        [292, 216],
      ],
      true,
    ),
  roundedRect([64, 400, 448, 480], 16),
]);

export const wrap = /* #__PURE__ */ drawn('dv-wrap', () => [
  roundedRect([48, 96, 464, 144], 16),
  'M48 232H384A72 72 0 0 1 384 376H304V408L224 352L304 296V328H384A24 24 0 0 0 384 280H48Z',
  roundedRect([48, 328, 176, 376], 16),
]);
