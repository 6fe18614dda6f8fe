import { scrollAtEdges, scrollBoxOf } from '@dovrane/ui/threads/edgeScrolling.ts';
import { folderIdOfKey, type ActScope } from '../selection.ts';
import type { FolderCrumb, LibraryRow } from '../libraryRow.ts';
import { keyAt, rowElement } from './rowElements.ts';

interface DragHost {
  /** Goes along with the pointer. */
  says: (rows: readonly LibraryRow[], scope: ActScope) => string;
  readonly rows: readonly LibraryRow[];
  readonly chosen: ReadonlySet<string>;
  readonly crumbs: readonly FolderCrumb[];
  readonly onmove:
    ((rows: readonly LibraryRow[], scope: ActScope, folderId: string | null) => void) | undefined;
}

/** Attaches to a list with its crumbs: rows are dragged into the folders that both show. */
export function rowDragging(host: DragHost) {
  return (list: HTMLElement): (() => void) => {
    let dragged: { rows: readonly LibraryRow[]; scope: ActScope } | undefined;
    let over: Element | undefined;
    let stopScrolling: (() => void) | undefined;

    function start({ target, dataTransfer }: DragEvent) {
      const key = keyAt(target);
      const row = host.rows.find((one) => one.key === key);
      if (!row || !dataTransfer || !host.onmove) return;
      // One of the chosen rows takes the others along.
      dragged = host.chosen.has(row.key)
        ? { rows: host.rows.filter((one) => host.chosen.has(one.key)), scope: 'choice' }
        : { rows: [row], scope: 'rows' };
      dataTransfer.effectAllowed = 'copyMove';
      carryWords(dataTransfer, host.says(dragged.rows, dragged.scope));
      const box = scrollBoxOf(list);
      stopScrolling = box && scrollAtEdges(box);
    }

    /** The folder under the pointer, and what shows it; undefined where nothing can be dropped. */
    function folderAt(
      target: EventTarget | null,
    ): { id: string | null; element: Element } | undefined {
      if (!(target instanceof Element) || !dragged) return undefined;
      const key = keyAt(target);
      const id = key === undefined ? null : folderIdOfKey(key);
      if (key !== undefined && id !== null) {
        const element = rowElement(list, key);
        const itself = dragged.rows.some((row) => row.key === key);
        return element && !itself ? { id, element } : undefined;
      }
      const link = target.closest('nav a[href]');
      const crumb = host.crumbs.find(({ href }) => href === link?.getAttribute('href'));
      return link && crumb?.folderId !== undefined
        ? { id: crumb.folderId, element: link }
        : undefined;
    }

    function mark(element: Element | undefined) {
      if (over === element) return;
      over?.removeAttribute('data-drop');
      over = element;
      over?.setAttribute('data-drop', '');
    }

    function hover(event: DragEvent) {
      const folder = folderAt(event.target);
      mark(folder?.element);
      if (!folder) return;
      event.preventDefault();
      if (event.dataTransfer) event.dataTransfer.dropEffect = 'move';
    }

    function drop(event: DragEvent) {
      const folder = folderAt(event.target);
      if (!folder || !dragged) return;
      event.preventDefault();
      host.onmove?.(dragged.rows, dragged.scope, folder.id);
      end();
    }

    function end() {
      mark(undefined);
      dragged = undefined;
      stopScrolling?.();
      stopScrolling = undefined;
    }

    const events = new AbortController();
    const { signal } = events;
    list.addEventListener('dragstart', start, { signal });
    list.addEventListener('dragover', hover, { signal });
    list.addEventListener('drop', drop, { signal });
    // A row may have left the list meanwhile, and then tells the list nothing.
    document.addEventListener('dragend', end, { signal });
    return () => {
      events.abort();
      end();
    };
  };
}

/** A whole row under the pointer would hide the folders. */
function carryWords(dataTransfer: DataTransfer, words: string) {
  const chip = document.createElement('div');
  chip.textContent = words;
  chip.className =
    'fixed top-0 -left-full max-w-60 truncate rounded-pill bg-texte px-3 py-1 text-meta font-medium text-fond';
  document.body.append(chip);
  dataTransfer.setDragImage(chip, -12, -4);
  // The browser has drawn it by then.
  setTimeout(() => chip.remove());
}
