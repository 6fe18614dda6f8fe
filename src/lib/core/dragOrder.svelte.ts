import type { Attachment } from 'svelte/attachments';

/** Puts the entries of a list in order by dragging one onto another, with a mouse or with a finger. */
export class DragOrder {
  dragged = $state<string | null>(null);
  /** The entry under the pointer, on which a drop would land. */
  over = $state<string | null>(null);
  readonly #drop: (dragged: string, onto: string) => void;
  readonly #entries = new Map<Element, string>();

  constructor(drop: (dragged: string, onto: string) => void) {
    this.#drop = drop;
  }

  /**
   * For the element of an entry, which is taken by what carries `data-handle`; a `whole` one by anything
   * but the fields in it, where a drag selects text.
   */
  entry(id: string, whole = false): Attachment<HTMLElement> {
    return (element) => {
      const listening = new AbortController();
      const { signal } = listening;
      const on = <Name extends keyof HTMLElementEventMap>(
        name: Name,
        act: (event: HTMLElementEventMap[Name]) => void,
      ) => element.addEventListener(name, act, { signal });

      this.#entries.set(element, id);
      on('pointerdown', ({ target, pointerType }) => {
        const isIn = (selector: string) =>
          target instanceof Element && target.closest(selector) !== null;
        const byHandle = isIn('[data-handle]');
        if (pointerType !== 'touch') {
          element.draggable = byHandle || (whole && !isIn('input, textarea'));
        } else if (byHandle) this.dragged = id;
      });
      // The events of a finger stay with the handle, wherever it goes; anywhere else it scrolls.
      on('pointermove', ({ pointerType, clientX, clientY }) => {
        if (pointerType === 'touch' && this.dragged === id) this.over = this.#at(clientX, clientY);
      });
      on('pointerup', ({ pointerType }) => {
        element.draggable = false;
        if (pointerType === 'touch') this.#land();
      });
      on('pointercancel', ({ pointerType }) => {
        if (pointerType === 'touch') this.#end();
      });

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
        if (this.dragged !== null) event.preventDefault();
        this.#land();
      });
      on('dragend', () => {
        element.draggable = false;
        this.#end();
      });
      return () => {
        this.#entries.delete(element);
        listening.abort();
      };
    };
  }

  #at(x: number, y: number): string | null {
    const under = document.elementFromPoint(x, y);
    return [...this.#entries].find(([entry]) => entry.contains(under))?.[1] ?? null;
  }

  #land(): void {
    const { dragged, over } = this;
    this.#end();
    if (dragged !== null && over !== null && dragged !== over) this.#drop(dragged, over);
  }

  #end(): void {
    this.dragged = null;
    this.over = null;
  }
}
