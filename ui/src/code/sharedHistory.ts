import type { Extension } from '@codemirror/state';
import { EditorView, keymap, type Command } from '@codemirror/view';
import type { SharedText } from './editor.ts';

export interface SharedHistory {
  keys: Extension;
  /** The shared text has told of a change that ends here. */
  changed: (end: number) => void;
}

/** The editor's own undo would take back what others wrote: the history of the shared text takes its place. */
export function sharedHistory({ undo, redo }: SharedText): SharedHistory {
  let isMoving = false;
  let end: number | undefined;
  if (!undo || !redo) return { keys: [], changed() {} };

  const commandOf =
    (move: () => boolean): Command =>
    (view) => {
      if (view.state.readOnly) return false;
      end = undefined;
      isMoving = true;
      if (move()) {
        // The text has told of the change by then.
        setTimeout(() => land(view));
      } else {
        isMoving = false;
      }
      return true;
    };

  function land(view: EditorView) {
    isMoving = false;
    if (end === undefined) return;
    const anchor = Math.min(end, view.state.doc.length);
    const { top, bottom } = view.lineBlockAt(anchor);
    const { scrollTop, clientHeight } = view.scrollDOM;
    const isSeen = top >= scrollTop && bottom <= scrollTop + clientHeight;
    view.dispatch({
      selection: { anchor },
      ...(!isSeen && { effects: EditorView.scrollIntoView(anchor, { y: 'center' }) }),
    });
  }

  const commands = { 'dovrane.undo': commandOf(undo), 'dovrane.redo': commandOf(redo) };
  return {
    keys: [
      keymap.of([
        { key: 'Mod-z', run: commands['dovrane.undo'], preventDefault: true },
        { key: 'Mod-Shift-z', run: commands['dovrane.redo'], preventDefault: true },
        { key: 'Mod-y', run: commands['dovrane.redo'], preventDefault: true },
      ]),
      // From a menu, or by shaking a phone.
      EditorView.domEventHandlers({
        beforeinput(event, view) {
          if (!event.inputType.startsWith('history')) return false;
          event.preventDefault();
          return commands[event.inputType === 'historyRedo' ? 'dovrane.redo' : 'dovrane.undo'](
            view,
          );
        },
      }),
    ],
    changed(at) {
      if (isMoving) end = at;
    },
  };
}
