import type { EditorView } from '@tiptap/pm/view';

const listeners = new WeakMap<EditorView, Set<() => void>>();

/** Calls whoever shows something of an editor after each of its changes. */
export function onViewUpdate(view: EditorView, hear: () => void): () => void {
  const all = listeners.get(view) ?? new Set();
  listeners.set(view, all);
  all.add(hear);
  return () => all.delete(hear);
}

export const tellViewUpdate = (view: EditorView): void =>
  listeners.get(view)?.forEach((hear) => hear());
