import {
  FLOW_BLOCKS,
  type FlowBlockType,
  type FlowKind,
} from '@dovrane/engines/lessons/flow/blocks.ts';
import type { FlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';

/** Every renderer gets the block as it is stored, and reads it with `readProps`. */
export interface LessonBlockProps {
  block: FlowBlock;
}

/** How a block looks: its variant, or the usual one when it has none that its type knows. */
export function lookOf(type: FlowBlockType, { variant }: FlowBlock): string {
  const { variants = [] }: FlowKind = FLOW_BLOCKS[type];
  return variants.includes(variant) ? variant : (variants[0] ?? '');
}
