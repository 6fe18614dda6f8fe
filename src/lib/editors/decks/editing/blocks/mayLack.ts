import { listsOf } from '@dovrane/engines/deck/edit/held/heldBlocks.ts';
import { blockOf } from '@dovrane/engines/lessons/blocks/block.ts';
import { askedBy, blockText } from '@dovrane/engines/lessons/blocks/blockText.ts';
import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { faultsOf, missingIn } from '@dovrane/engines/lessons/kinds/faults.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';

/** Whether a block could be unfinished. What it lacks, if anything, is for those who have the words of its card. */
export function mayLack(kind: InteractiveKind, block: unknown): boolean {
  const isSaid = isJudgedKind(kind)
    ? askedBy(blockOf(block)).trim() !== ''
    : listsOf(kind).length === 0 || blockText(block).length > 0;
  return !isSaid || missingIn(kind, block).length > 0 || faultsOf(kind, block).length > 0;
}
