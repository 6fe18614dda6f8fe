import type { Attachment } from 'svelte/attachments';

/** Puts the entries of a list in order by dragging one onto another. */
export class DragOrder {
  dragged = $state<string | null>(null);
  /** The entry under the pointer, on which a drop would land. */
  over = $state<string | null>(null);
  readonly #drop: (dragged: string, onto: string) => void;

  constructor(drop: (dragged: string, onto: string) => void) {
    this.#drop = drop;
  }

  /** For the element of an entry. With a handle, the entry can only be taken by what carries `data-handle`. */
  entry(id: string, byHandle = false): Attachment<HTMLElement> {
    return (element) => {
      const listening = new AbortController();
      const { signal } = listening;
      const on = <Name extends keyof HTMLElementEventMap>(
        name: Name,
        act: (event: HTMLElementEventMap[Name]) => void,
      ) => element.addEventListener(name, act, { signal });

      element.draggable = !byHandle;
      if (byHandle) {
        on('pointerdown', ({ target }) => {
          element.draggable = target instanceof Element && target.closest('[data-handle]') !== null;
        });
        on('pointerup', () => (element.draggable = false));
      }
      on('dragstart', ({ dataTransfer }) => {
        dataTransfer?.setData('text/plain', id);
        if (dataTransfer) dataTransfer.effectAllowed = 'move';
        this.dragged = id;
      });
      on('dragover', (event) => {
        if (this.dragged === null) return;
        event.preventDefault();
        this.over = id;
      });
      on('drop', (event) => {
        if (this.dragged === null) return;
        event.preventDefault();
        if (this.dragged !== id) this.#drop(this.dragged, id);
        this.#end();
      });
      on('dragend', () => {
        if (byHandle) element.draggable = false;
        this.#end();
      });
      return () => listening.abort();
    };
  }

  #end(): void {
    this.dragged = null;
    this.over = null;
  }
}
