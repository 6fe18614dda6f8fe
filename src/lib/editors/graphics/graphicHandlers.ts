import { canvasHandlers } from './canvasHandlers.ts';
import { imageHandlers } from './imageHandlers.ts';

/** One file to fetch, and one to name on every page. */
export const graphicHandlers = { ...canvasHandlers, ...imageHandlers };
