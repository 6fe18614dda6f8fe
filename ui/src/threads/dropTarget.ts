import { draggedItem, type DragPayload } from './dragSource.ts';

interface Target {
  accepts: (payload: DragPayload) => boolean;
  ondrop: (payload: DragPayload) => void;
}

/** Lets items be dropped on an element; it carries `data-over` while one that it accepts is above it. */
export function dropTarget({ accepts, ondrop }: Target): (element: HTMLElement) => () => void {
  return (element) => {
    const listening = new AbortController();
    const { signal } = listening;

    function accepted(): DragPayload | undefined {
      const payload = draggedItem();
      return payload && accepts(payload) ? payload : undefined;
    }

    function invite(event: DragEvent) {
      if (!accepted()) return;
      event.preventDefault();
      if (event.dataTransfer) event.dataTransfer.dropEffect = 'move';
      element.dataset['over'] = '';
    }

    function leave({ relatedTarget }: DragEvent) {
      const inside = relatedTarget instanceof Node && element.contains(relatedTarget);
      if (!inside) delete element.dataset['over'];
    }

    function take(event: DragEvent) {
      const payload = accepted();
      if (!payload) return;
      event.preventDefault();
      delete element.dataset['over'];
      ondrop(payload);
    }

    element.addEventListener('dragenter', invite, { signal });
    element.addEventListener('dragover', invite, { signal });
    element.addEventListener('dragleave', leave, { signal });
    element.addEventListener('drop', take, { signal });
    return () => listening.abort();
  };
}
