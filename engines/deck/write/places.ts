import type { Place } from '../scene.ts';

/** Where things stand on a slide of 13⅓ by 7½ inches, in EMU. */
export const SLIDE = { width: 12_192_000, height: 6_858_000 };

const MARGIN = 685_800;
const WIDTH = SLIDE.width - 2 * MARGIN;
const GAP = 457_200;
const HALF = (WIDTH - GAP) / 2;
const TOP = 1_645_920;
const HEIGHT = 4_389_120;

export const TITLE: Place = { x: MARGIN, y: 457_200, w: WIDTH, h: 960_120 };
export const WHOLE: Place = { x: MARGIN, y: TOP, w: WIDTH, h: HEIGHT };
export const LEFT: Place = { x: MARGIN, y: TOP, w: HALF, h: HEIGHT };
export const RIGHT: Place = { x: MARGIN + HALF + GAP, y: TOP, w: HALF, h: HEIGHT };
export const FOOT: Place = { x: MARGIN, y: 6_291_072, w: WIDTH - 1_371_600, h: 274_320 };
export const NUMBER: Place = {
  x: SLIDE.width - MARGIN - 914_400,
  y: FOOT.y,
  w: 914_400,
  h: FOOT.h,
};

export const DECK_TITLE: Place = { x: 1_005_840, y: 1_737_360, w: 9_601_200, h: 2_011_680 };
export const BELOW_TITLE: Place = { x: 1_005_840, y: 4_114_800, w: 9_601_200, h: 1_188_720 };

/** A picture as high as the slide allows, with its title and a few words beside it. */
export const CAPTIONED: Readonly<Record<'heading' | 'text' | 'picture', Place>> = {
  heading: { x: MARGIN, y: 685_800, w: 4_480_560, h: 1_463_040 },
  text: { x: MARGIN, y: 2_286_000, w: 4_480_560, h: TOP + HEIGHT - 2_286_000 },
  picture: {
    x: MARGIN + 4_480_560 + GAP,
    y: 685_800,
    w: WIDTH - 4_480_560 - GAP,
    h: TOP + HEIGHT - 685_800,
  },
};

export const transform = ({ x, y, w, h }: Place, prefix = 'a') =>
  `<${prefix}:xfrm><a:off x="${x}" y="${y}"/><a:ext cx="${w}" cy="${h}"/></${prefix}:xfrm>`;
