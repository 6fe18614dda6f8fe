import type { Act } from '@dovrane/ui';
import type { PresentationEditor } from '../presentationEditor.ts';

type Entry = NonNullable<Act['items']>[number];

/** The same acts; after each of them the person goes on at the slide, where the keyboard then is. */
export function thenWrite(
  editor: Pick<PresentationEditor, 'focusCanvas'>,
  acts: readonly Act[],
): Act[] {
  const returning = <One extends Entry>(act: One): One => {
    const { onclick, items, custom } = act;
    return {
      ...act,
      ...(onclick && {
        onclick: (event: MouseEvent) => {
          onclick(event);
          editor.focusCanvas();
        },
      }),
      ...(items && { items: items.map(returning) }),
      ...(custom && {
        custom: {
          ...custom,
          set: (colour: string) => {
            custom.set(colour);
            editor.focusCanvas();
          },
        },
      }),
    };
  };
  return acts.map(returning);
}
