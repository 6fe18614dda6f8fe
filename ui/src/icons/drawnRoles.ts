import { faChevronDown, faChevronUp, faCloud, faRotate } from '@fortawesome/free-solid-svg-icons';
import type { IconDefinition } from './definition.ts';
import {
  circle,
  dashedFrame,
  drawn,
  frame,
  halfTurned,
  mirrored,
  plus,
  polar,
  polygon,
  ringSector,
  roundedRect,
  sparkle,
  stroke,
  type Point,
} from './draw.ts';
import { scalePath } from './scale.ts';

const SHIELD = 'M256 32L448 104V232C448 360 360 448 256 480C152 448 64 360 64 232V104Z';
const PAGE = 'M96 32H320L416 128V480H96Z';

export const activity = /* #__PURE__ */ drawn('dv-activity', () =>
  stroke(
    [
      [40, 256],
      [128, 256],
      [192, 80],
      [320, 432],
      [384, 256],
      [472, 256],
    ],
    44,
  ),
);

export const assistant = /* #__PURE__ */ drawn('dv-sparkles', () => [
  sparkle(208, 304, 176),
  sparkle(400, 112, 80),
]);

export const captureZone = /* #__PURE__ */ drawn('dv-capture-zone', () => [
  ...dashedFrame([24, 24, 488, 488], 48, 104),
  polygon(plus(256, 256, 96, 24)),
]);

export const choices = /* #__PURE__ */ drawn('dv-choices', () => {
  const factor = 0.55;
  const dx = (512 - faChevronUp.icon[0] * factor) / 2;
  return [
    ...pathsOf(faChevronUp).map((path) => scalePath(path, factor, dx, 34)),
    ...pathsOf(faChevronDown).map((path) => scalePath(path, factor, dx, 196)),
  ];
});

export const collapseRail = /* #__PURE__ */ drawn('dv-collapse-rail', () => [
  frame([40, 64, 472, 448], 40, 48),
  roundedRect([168, 64, 208, 448], 0),
  polygon([
    [336, 152],
    [376, 192],
    [312, 256],
    [376, 320],
    [336, 360],
    [232, 256],
  ]),
]);

export const designate = /* #__PURE__ */ drawn('dv-focus', () => [
  ...fourCorners([
    [32, 32],
    [176, 32],
    [176, 80],
    [80, 80],
    [80, 176],
    [32, 176],
  ]),
  circle(256, 256, 72),
]);

export const enterKey = /* #__PURE__ */ drawn('dv-enter', () =>
  polygon([
    [384, 64],
    [448, 64],
    [448, 320],
    [192, 320],
    [192, 400],
    [64, 288],
    [192, 176],
    [192, 256],
    [384, 256],
  ]),
);

export const fit = /* #__PURE__ */ drawn('dv-fit', () =>
  fourCorners([
    [48, 48],
    [208, 48],
    [208, 104],
    [104, 104],
    [104, 208],
    [48, 208],
  ]),
);

export const legitimate = /* #__PURE__ */ drawn(
  'dv-shield-check',
  () =>
    SHIELD +
    polygon(
      [
        [152, 264],
        [200, 216],
        [232, 248],
        [312, 168],
        [360, 216],
        [232, 344],
      ],
      true,
    ),
);

export const matchCase = /* #__PURE__ */ drawn('dv-match-case', () => [
  polygon([
    [8, 432],
    [120, 80],
    [192, 80],
    [304, 432],
    [232, 432],
    [208, 352],
    [104, 352],
    [80, 432],
  ]) +
    polygon(
      [
        [122, 292],
        [156, 180],
        [190, 292],
      ],
      true,
    ),
  circle(400, 336, 96) + circle(400, 336, 44, true),
  roundedRect([444, 240, 504, 432], 0),
]);

export const notRead = /* #__PURE__ */ drawn(
  'dv-file-x',
  () => PAGE + polygon(plus(256, 304, 104, 26, 45), true),
);

export const offline = /* #__PURE__ */ drawn('dv-cloud-x', () => {
  const [width, height] = faCloud.icon;
  const scale = 512 / Math.max(width, height);
  const cloud = pathsOf(faCloud).map((path) =>
    scalePath(path, scale, 0, (512 - height * scale) / 2),
  );
  // The standard outlines turn the other way, so here a hole turns clockwise.
  return cloud.join('') + polygon(plus(256, 284, 96, 26, 45));
});

export const patients = /* #__PURE__ */ drawn('dv-patient', () => [
  circle(256, 120, 104),
  'M48 496V416A160 160 0 0 1 208 256H304A160 160 0 0 1 464 416V496Z' +
    polygon(plus(256, 384, 80, 26), true),
]);

export const present = /* #__PURE__ */ drawn('dv-present', () => [
  roundedRect([16, 40, 496, 376], 48) +
    polygon(
      [
        [200, 112],
        [352, 208],
        [200, 304],
      ],
      true,
    ),
  roundedRect([128, 424, 384, 472], 24),
]);

export const presentation = /* #__PURE__ */ drawn('dv-presentation', () => [
  roundedRect([16, 24, 496, 80], 24),
  roundedRect([56, 112, 456, 368], 16) +
    roundedRect([136, 248, 184, 320], 0, true) +
    roundedRect([232, 200, 280, 320], 0, true) +
    roundedRect([328, 152, 376, 320], 0, true),
  ...stroke(
    [
      [152, 472],
      [256, 376],
      [360, 472],
    ],
    48,
  ),
]);

export const queue = /* #__PURE__ */ drawn('dv-queue', () => [
  polygon([
    [32, 32],
    [176, 128],
    [32, 224],
  ]),
  roundedRect([224, 100, 480, 156]),
  roundedRect([32, 264, 480, 320]),
  roundedRect([32, 408, 480, 464]),
]);

export const readFile = /* #__PURE__ */ drawn('dv-file-search', () => {
  const [cx, cy] = [232, 272];
  const handle = [
    polar(cx, cy, 92, 30),
    polar(cx, cy, 180, 30),
    polar(cx, cy, 180, 60),
    polar(cx, cy, 92, 60),
  ];
  return PAGE + circle(cx, cy, 88, true) + circle(cx, cy, 56) + polygon(handle, true);
});

export const refusedByCheck = /* #__PURE__ */ drawn(
  'dv-shield-x',
  () => SHIELD + polygon(plus(256, 256, 104, 26, 45), true),
);

/** The standard double arrow, under a name that does not set it spinning. */
export const reload = /* #__PURE__ */ drawn('dv-reload', () => pathsOf(faRotate));

export const unarchive = /* #__PURE__ */ drawn('dv-unarchive', () => [
  roundedRect([0, 32, 512, 144], 32),
  roundedRect([32, 176, 480, 480], 48) +
    polygon(
      [
        [256, 216],
        [360, 320],
        [288, 320],
        [288, 432],
        [224, 432],
        [224, 320],
        [152, 320],
      ],
      true,
    ),
]);

export const unsourced = /* #__PURE__ */ drawn('dv-circle-dashed', () =>
  Array.from({ length: 8 }, (_, index) => {
    const from = -90 + 45 * index + 7.5;
    return ringSector(256, 256, 208, 160, from, from + 30);
  }),
);

export const verifying = /* #__PURE__ */ drawn(
  'dv-shield-dots',
  () => SHIELD + [168, 256, 344].map((x) => circle(x, 256, 30, true)).join(''),
);

export const viewGrid = /* #__PURE__ */ drawn('dv-grid', () => [
  roundedRect([32, 32, 232, 232], 40),
  roundedRect([280, 32, 480, 232], 40),
  roundedRect([32, 280, 232, 480], 40),
  roundedRect([280, 280, 480, 480], 40),
]);

export const wholeWord = /* #__PURE__ */ drawn('dv-whole-word', () => [
  circle(168, 200, 96) + circle(168, 200, 44, true),
  roundedRect([212, 104, 272, 296], 0),
  circle(368, 200, 96) + circle(368, 200, 44, true),
  roundedRect([272, 24, 324, 296], 0),
  polygon([
    [8, 344],
    [64, 344],
    [64, 408],
    [448, 408],
    [448, 344],
    [504, 344],
    [504, 464],
    [8, 464],
  ]),
]);

export const writeFile = /* #__PURE__ */ drawn(
  'dv-file-plus',
  () => PAGE + polygon(plus(256, 304, 104, 26), true),
);

function fourCorners(bracket: readonly Point[]): string[] {
  const turned = halfTurned(bracket);
  return [bracket, mirrored(bracket), turned, mirrored(turned)].map((points) => polygon(points));
}

function pathsOf({ icon: [, , , , path] }: IconDefinition): string[] {
  return typeof path === 'string' ? [path] : [...path];
}
