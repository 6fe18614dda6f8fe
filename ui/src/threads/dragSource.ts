import { scrollAtEdges, scrollBoxOf } from './edgeScrolling.ts';

/** What is dragged: a thread, for example. */
export interface DragPayload {
  readonly kind: string;
  readonly id: string;
}

interface Source extends DragPayload {
  /** What the pointer carries along. */
  label: string;
  onstart?: (() => void) | undefined;
  onend?: (() => void) | undefined;
}

/** There is one pointer, and so one drag on the page. */
let current: { payload: DragPayload; end: () => void } | undefined;

export const draggedItem = () => current?.payload;

/** Lets an element be dragged with a fine pointer; touch keeps its own gestures. */
export function dragSource(source: Source): (element: HTMLElement) => (() => void) | undefined {
  return (element) => {
    if (!matchMedia('(pointer: fine)').matches) return undefined;
    const listening = new AbortController();
    const { signal } = listening;
    let end: (() => void) | undefined;
    let dragged = false;

    function start({ dataTransfer }: DragEvent) {
      if (!dataTransfer) return;
      current?.end();
      dragged = true;
      dataTransfer.effectAllowed = 'move';
      dataTransfer.setData('text/plain', source.label);
      carryLabel(dataTransfer, source.label);
      // The click that may follow is still told from a real one.
      end = beginDrag(element, source, () => setTimeout(() => (dragged = false)));
    }

    function swallow(event: MouseEvent) {
      if (!dragged) return;
      event.preventDefault();
      event.stopPropagation();
    }

    element.draggable = true;
    element.addEventListener('dragstart', start, { signal });
    element.addEventListener('click', swallow, { signal, capture: true });
    return () => {
      end?.();
      listening.abort();
      element.draggable = false;
    };
  };
}

/** Returns how to end the drag, which also ends with a drop and when the pointer lets go. */
function beginDrag(element: HTMLElement, source: Source, ended: () => void): () => void {
  const { kind, id, onstart, onend } = source;
  const listening = new AbortController();
  const { signal } = listening;
  const box = scrollBoxOf(element);
  const stopScrolling = box && scrollAtEdges(box);
  // Later: what the page changes now would be in the picture that the pointer carries.
  const starting = setTimeout(() => onstart?.());
  element.dataset['dragging'] = '';

  function end() {
    if (signal.aborted) return;
    listening.abort();
    clearTimeout(starting);
    stopScrolling?.();
    delete element.dataset['dragging'];
    current = undefined;
    onend?.();
    ended();
  }

  document.addEventListener('dragend', end, { signal });
  document.addEventListener('drop', end, { signal });
  current = { payload: { kind, id }, end };
  return end;
}

function carryLabel(dataTransfer: DataTransfer, label: string): void {
  const image = document.createElement('div');
  image.className =
    'fixed -top-96 left-0 max-w-64 truncate rounded-bouton border border-trait bg-surface px-3 py-2 text-ui text-texte';
  image.textContent = label;
  document.body.append(image);
  dataTransfer.setDragImage(image, 12, 14);
  setTimeout(() => image.remove());
}
