import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import type { FlowBlock, Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';

/** The place in the lesson that a click leads to. The page around a player hears nothing of it. */
export function linkedId(event: MouseEvent): string | undefined {
  const { target, defaultPrevented, button, ctrlKey, metaKey, shiftKey } = event;
  if (defaultPrevented || button !== 0 || ctrlKey || metaKey || shiftKey) return undefined;
  const link = target instanceof Element ? target.closest('a[href^="#"]') : null;
  return link?.getAttribute('href')?.slice(1);
}

/** A source can be listed in another section than the one that names it. */
export const sectionWith = ({ sections }: Lesson, id: string): number =>
  sections.findIndex(
    (section) => section.id === id || section.blocks.some((one) => lists(one, id)),
  );

const lists = ({ type, props }: FlowBlock, id: string) =>
  type === 'references' &&
  readProps(type, props).sources.some(({ n }, at) => `source-${n || at + 1}` === id);

const FRAMES = 120;

/** Sections of a long lesson are drawn on the way to them. */
export async function whenThere(root: ParentNode, id: string): Promise<HTMLElement | null> {
  for (let frame = 0; frame < FRAMES; frame++) {
    const found = root.querySelector<HTMLElement>(`#${CSS.escape(id)}`);
    if (found) return found;
    await new Promise(requestAnimationFrame);
  }
  return null;
}
