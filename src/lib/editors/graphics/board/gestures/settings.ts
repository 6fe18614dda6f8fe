/** In pixels of the screen, at every zoom. */
export const SNAP = 6;
export const NODE_REACH = 8;
export const TOUCH_REACH = 22;

/** In units of the drawing. */
export const GRID = 10;
export const LEAST_BOARD = 16;
/** What is drawn smaller than this was a click. */
export const LEAST_SHAPE = 3;

export const ROTATION_STEP = 15;
