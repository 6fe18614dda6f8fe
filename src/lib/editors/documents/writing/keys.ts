import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { WritingSurface } from './writingSurface.svelte.ts';

type Act = (caret: CaretController) => void;

const ALIGNMENTS = { l: 'left', e: 'center', r: 'right', j: 'justify' } as const;
const MARKS = { b: 'bold', i: 'italic', u: 'underline' } as const;
const has = <Table extends object>(table: Table, key: string): key is keyof Table & string =>
  Object.hasOwn(table, key);

/** On these systems Alt and an arrow go from word to word; elsewhere they go back to the page before. */
const isApple = /mac|iphone|ipad/i.test(navigator.platform);

interface Reading {
  editable: boolean;
  /** How much of the page is in sight, in its own pixels. */
  height: number;
}

/** What a key does, apart from letters: those come as the input that they make. Undefined leaves it to the browser. */
export function actOfKey(
  event: KeyboardEvent,
  surface: WritingSurface,
  { editable, height }: Reading,
): Act | undefined {
  const { shiftKey: shift, altKey: alt } = event;
  const key = event.key.length === 1 ? event.key.toLowerCase() : event.key;
  if (editable && alt && (event.ctrlKey || event.metaKey) && event.code === 'KeyF') {
    return (caret) => caret.insertFootnote();
  }
  const isShortcut = isShortcutKey(event);
  if (isShortcut && !alt) {
    const act = shortcutOf(key, shift, editable);
    if (act) return act;
  }
  const moves = moveOf(event, height);
  if (moves) return moves;
  if (!editable) return undefined;
  const byWord = isShortcut || (isApple && alt);
  switch (key) {
    case 'Tab':
      return surface.leaves ? undefined : tab(shift, event.ctrlKey || event.metaKey);
    case 'Enter':
      return (caret) => (isShortcut ? caret.endPage() : caret.enter());
    case 'Backspace':
      return (caret) => (byWord ? caret.eraseWord('left') : caret.backspace());
    case 'Delete':
      return (caret) => (byWord ? caret.eraseWord('right') : caret.delete());
    default:
      return undefined;
  }
}

function shortcutOf(key: string, shift: boolean, editable: boolean): Act | undefined {
  if (key === 'a') return (caret) => caret.run((commands) => commands.editorSelectAll(), false);
  if (key === 'f') return (caret) => caret.openFind(false);
  // They mean something else to the browser, which nobody expects here.
  if (!shift && has(ALIGNMENTS, key)) {
    return (caret) =>
      editable && caret.run((commands) => commands.editorApplyAlign(ALIGNMENTS[key]), true);
  }
  if (!editable) return undefined;
  if (key === 'h') return (caret) => caret.openFind(true);
  if (key === 'z' || key === 'y') {
    return (caret) => (shift || key === 'y' ? caret.redo() : caret.undo());
  }
  return has(MARKS, key) ? (caret) => caret.toggle(MARKS[key]) : undefined;
}

function moveOf(event: KeyboardEvent, height: number): Act | undefined {
  const { key, shiftKey: extend, metaKey: meta, altKey: alt } = event;
  const isShortcut = isShortcutKey(event);
  if (alt && !isApple) return undefined;
  const side = (to: 'left' | 'right'): Act => {
    if (isApple && meta) {
      return (caret) => caret.moveToLineEdge(to === 'left' ? 'start' : 'end', extend);
    }
    return (caret) => (isShortcut || alt ? caret.moveWord(to, extend) : caret.moveChar(to, extend));
  };
  const edge = (to: 'start' | 'end'): Act => {
    return (caret) =>
      isShortcut ? caret.moveToEdge(to, extend) : caret.moveToLineEdge(to, extend);
  };
  const line = (to: 'up' | 'down'): Act => {
    if (isApple && meta) {
      return (caret) => caret.moveToEdge(to === 'up' ? 'start' : 'end', extend);
    }
    return (caret) => caret.moveLine(to, extend);
  };
  const moves: Readonly<Record<string, () => Act>> = {
    ArrowLeft: () => side('left'),
    ArrowRight: () => side('right'),
    ArrowUp: () => line('up'),
    ArrowDown: () => line('down'),
    Home: () => edge('start'),
    End: () => edge('end'),
    PageUp: () => (caret) => caret.movePage('up', extend, height),
    PageDown: () => (caret) => caret.movePage('down', extend, height),
  };
  return has(moves, key) ? moves[key]?.() : undefined;
}

/** To another cell, or another level of a list; else a tab stands in the text. */
const tab =
  (shift: boolean, isShortcut: boolean): Act =>
  (caret) => {
    const isMoved =
      !isShortcut &&
      (caret.moveToCell(shift ? 'previous' : 'next') || caret.changeListLevel(shift ? -1 : 1));
    if (!isMoved && !shift) caret.paste('\t');
  };
