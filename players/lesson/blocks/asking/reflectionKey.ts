import { textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { BlockContext } from '../../context/blockContext.ts';
import { suspendStore } from '../../resume/suspendStore.svelte.ts';

/** What the text of a reflection is kept under; nothing when it is not kept. */
export function reflectionKey(
  { save_key: chosen, persist }: Stored,
  { sectionIndex, blockIndex }: BlockContext,
): string {
  const own = textIn(chosen);
  if (own) return own;
  const isKept = (persist === true || persist === '1') && blockIndex !== undefined;
  return isKept ? `pos-${suspendStore.currentLessonId}-${sectionIndex}-${blockIndex}` : '';
}
