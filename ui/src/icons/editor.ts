import {
  circle,
  dashedFrame,
  drawn,
  frame,
  halfTurned,
  mirrored,
  polar,
  polygon,
  roundedRect,
  stroke,
  transposed,
  transposedPoints,
  type Box,
  type Point,
} from './draw.ts';

/** The icons of canvas and editor commands; exported as the namespace `editor`. */
export {
  faArrowPointer as select,
  faArrowRightLong as arrow,
  faArrowRotateRight as rotate,
  faBezierCurve as path,
  faBookmark as chapter,
  faCamera as capture,
  faCircleQuestion as question,
  faCropSimple as crop,
  faDownLeftAndUpRightToCenter as shrink,
  faDroplet as opacity,
  faEraser as eraser,
  faHand as hand,
  faICursor as writeInPlace,
  faPencil as pen,
  faMaximize as fullscreen,
  faFillDrip as fill,
  faFont as text,
  faHashtag as variable,
  faIcons as symbols,
  faLayerGroup as layer,
  faMagnifyingGlassMinus as zoomOut,
  faMagnifyingGlassPlus as zoomIn,
  faNoteSticky as notes,
  faObjectGroup as group,
  faObjectUngroup as ungroup,
  faPalette as design,
  faRulerHorizontal as ruler,
  faScissors as cut,
  faSliders as properties,
  faUpRightAndDownLeftFromCenter as grow,
} from '@fortawesome/free-solid-svg-icons';

/** A guide line (`radius` 16) and two bars that stand against it. */
type Aligned = readonly [guide: Box, first: Box, second: Box];

const LEFT: Aligned = [
  [32, 32, 80, 480],
  [112, 112, 448, 224],
  [112, 288, 352, 400],
];
const RIGHT: Aligned = [
  [432, 32, 480, 480],
  [64, 112, 400, 224],
  [160, 288, 400, 400],
];
const CENTRE: Aligned = [
  [232, 32, 280, 480],
  [96, 112, 416, 224],
  [160, 288, 352, 400],
];

export const alignLeft = /* #__PURE__ */ drawn('dv-align-left', () => aligned(LEFT));
export const alignRight = /* #__PURE__ */ drawn('dv-align-right', () => aligned(RIGHT));
export const alignCenterX = /* #__PURE__ */ drawn('dv-align-center-x', () => aligned(CENTRE));
export const alignTop = /* #__PURE__ */ drawn('dv-align-top', () => aligned(LEFT, transposed));
export const alignBottom = /* #__PURE__ */ drawn('dv-align-bottom', () =>
  aligned(RIGHT, transposed),
);
export const alignCenterY = /* #__PURE__ */ drawn('dv-align-center-y', () =>
  aligned(CENTRE, transposed),
);

export const distributeX = /* #__PURE__ */ drawn('dv-distribute-x', () => distributed());
export const distributeY = /* #__PURE__ */ drawn('dv-distribute-y', () => distributed(transposed));

export const flipH = /* #__PURE__ */ drawn('dv-flip-h', () => flipped());
export const flipV = /* #__PURE__ */ drawn('dv-flip-v', () =>
  flipped(transposedPoints, transposed),
);

export const glow = /* #__PURE__ */ drawn('dv-glow', () => [
  circle(256, 256, 120),
  ...Array.from({ length: 12 }, (_, index) => {
    const [x, y] = polar(256, 256, 204, 30 * index);
    return circle(x, y, 22);
  }),
]);

export const intersect = /* #__PURE__ */ drawn('dv-intersect', () => [
  ...dashedFrame([64, 64, 352, 352]),
  ...dashedFrame([160, 160, 448, 448]),
  roundedRect([176, 176, 336, 336], 0),
]);

export const outline = /* #__PURE__ */ drawn('dv-outline', () => [
  frame([48, 48, 464, 464], 40, 48),
  roundedRect([176, 176, 336, 336], 16),
]);

export const placement = /* #__PURE__ */ drawn('dv-panels', () => [
  frame([48, 48, 464, 464], 40, 40),
  roundedRect([48, 48, 464, 144], 0),
  roundedRect([48, 144, 192, 464], 0),
]);

export const rectangle = /* #__PURE__ */ drawn('dv-rectangle', () =>
  frame([16, 80, 496, 432], 48, 56),
);

export const ellipse = /* #__PURE__ */ drawn('dv-ellipse', () => [
  circle(256, 256, 216),
  circle(256, 256, 160, true),
]);

export const line = /* #__PURE__ */ drawn('dv-line', () =>
  stroke(
    [
      [64, 448],
      [448, 64],
    ],
    56,
  ),
);

export const grid = /* #__PURE__ */ drawn('dv-grid', () =>
  [72, 208, 344].flatMap((x) => [72, 208, 344].map((y) => roundedRect([x, y, x + 96, y + 96], 16))),
);

export const shadow = /* #__PURE__ */ drawn('dv-shadow', () => [
  roundedRect([48, 48, 320, 320]),
  polygon([
    [344, 112],
    [392, 112],
    [392, 392],
    [112, 392],
    [112, 344],
    [344, 344],
  ]),
  ...[136, 200, 264, 328, 392].flatMap((at) => [circle(440, at, 18), circle(at, 440, 18)]),
  circle(440, 440, 18),
]);

export const subtract = /* #__PURE__ */ drawn('dv-subtract', () => [
  polygon([
    [64, 64],
    [352, 64],
    [352, 128],
    [128, 128],
    [128, 352],
    [64, 352],
  ]),
  ...dashedFrame([160, 160, 448, 448]),
]);

export const toBack = /* #__PURE__ */ drawn('dv-to-back', () => [
  polygon([
    [264, 144],
    [368, 144],
    [368, 248],
    [248, 248],
    [248, 368],
    [144, 368],
    [144, 264],
    [264, 264],
  ]),
  frame([48, 48, 240, 240], 32, 24),
  frame([272, 272, 464, 464], 32, 24),
]);

export const toFront = /* #__PURE__ */ drawn('dv-to-front', () => {
  const behind: Point[] = [
    [48, 48],
    [240, 48],
    [240, 120],
    [208, 120],
    [208, 80],
    [80, 80],
    [80, 208],
    [120, 208],
    [120, 240],
    [48, 240],
  ];
  return [polygon(behind), polygon(halfTurned(behind)), roundedRect([144, 144, 368, 368])];
});

export const union = /* #__PURE__ */ drawn('dv-union', () =>
  polygon([
    [64, 64],
    [352, 64],
    [352, 160],
    [448, 160],
    [448, 448],
    [160, 448],
    [160, 352],
    [64, 352],
  ]),
);

function aligned([guide, ...bars]: Aligned, turn = (box: Box) => box): string[] {
  return [roundedRect(turn(guide), 16), ...bars.map((bar) => roundedRect(turn(bar)))];
}

function distributed(turn = (box: Box) => box): string[] {
  const guides: Box[] = [
    [32, 48, 56, 464],
    [456, 48, 480, 464],
  ];
  const blocks: Box[] = [
    [102, 144, 174, 368],
    [220, 96, 292, 416],
    [338, 176, 410, 336],
  ];
  const ticks: Box[] = [
    [64, 244, 94, 268],
    [182, 244, 212, 268],
    [300, 244, 330, 268],
    [418, 244, 448, 268],
  ];
  return [
    ...guides.map((box) => roundedRect(turn(box), 12)),
    ...blocks.map((box) => roundedRect(turn(box), 20)),
    ...ticks.map((box) => roundedRect(turn(box), 0)),
  ];
}

function flipped(
  turnPoints = (points: readonly Point[]) => [...points],
  turnBox = (box: Box) => box,
): string[] {
  const solid: Point[] = [
    [208, 96],
    [208, 416],
    [48, 256],
  ];
  const hole: Point[] = [
    [336, 173],
    [419, 256],
    [336, 339],
  ];
  const dashes = [32, 160, 288, 416].map((y): Box => [240, y, 272, y + 64]);
  return [
    polygon(turnPoints(solid)),
    polygon(turnPoints(mirrored(solid))) + polygon(turnPoints(hole), true),
    ...dashes.map((dash) => roundedRect(turnBox(dash), 0)),
  ];
}
