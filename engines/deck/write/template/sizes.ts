/** How large letters are, in hundredths of a point. */
export const TITLE_SIZE = 3200;
export const OPENING_SIZE = 4800;
export const SUBTITLE_SIZE = 2200;
/** Beside a picture that has most of the slide. */
export const CAPTION_TITLE_SIZE = 2400;
export const CAPTION_SIZE = 1800;

/** Points by their level, where they have the slide for themselves and where something stands beside them. */
export const POINT_SIZES = {
  whole: [2800, 2400, 2000, 1800, 1800],
  half: [2400, 2000, 1800, 1600, 1600],
} as const;

/** How far each level stands in, in EMU. */
export const INDENT = 342_900;
