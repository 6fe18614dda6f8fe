import { outlineIn, type Outline } from './outlines.ts';
import { outlines } from './tables/blocks.ts';

/** An icon of `BLOCK_ICONS`. */
export const blockOutline = (name: string): Outline | undefined => outlineIn(outlines, name);
