import { outlineIn, type Outline } from './outlines.ts';
import filled from './tables/blocks.json' with { type: 'json' };

/** An icon of `BLOCK_ICONS`. */
export const blockOutline = (name: string): Outline | undefined => outlineIn(filled, name);
