import type { ChoiceMode } from '../selection.ts';
import type { LibraryRow } from '../libraryRow.ts';
import { focusRow, focusTargetOf, keyAt, rowElement } from './rowElements.ts';

/** A list as its pointer and its keys see it. */
export interface GestureHost {
  readonly rows: readonly LibraryRow[];
  readonly chosen: ReadonlySet<string>;
  /** Arrows go sideways. */
  readonly grid: boolean;
  /** The row at which a range begins. */
  anchor: string | undefined;
  choose: (keys: ReadonlySet<string>, mode: ChoiceMode) => void;
  /** The link of the row is being followed. */
  opened: (row: LibraryRow) => void;
  /** Shows the details of a row beside the list; false when there are none to show. */
  showDetails: (row: LibraryRow) => boolean;
  /** Runs an act by its id; false when it cannot be done. */
  runAct: (id: string, focused: LibraryRow | undefined) => boolean;
}

/** Attaches to the rows of a list: they are chosen and opened by pointer, and gone through by keyboard. */
export function rowGestures(host: GestureHost) {
  return (list: HTMLElement): (() => void) => {
    const { signal, end } = listening();
    let byFinger = false;
    /** The last click went where the row leads. */
    let followed = false;

    const rowAt = (target: EventTarget | null) => {
      const key = keyAt(target);
      return host.rows.find((row) => row.key === key);
    };

    function chooseOnly(row: LibraryRow) {
      host.anchor = row.key;
      host.choose(new Set([row.key]), 'replace');
    }

    function toggle(row: LibraryRow) {
      host.anchor = row.key;
      host.choose(host.chosen.symmetricDifference(new Set([row.key])), 'adjust');
    }

    function click(event: MouseEvent) {
      const row = rowAt(event.target);
      if (!row || event.defaultPrevented || isControl(event.target)) return;
      followed = act(event, row);
      if (!followed) event.preventDefault();
      else if (row.kind === 'file') host.opened(row);
    }

    /** Answers whether the row is to be opened. */
    function act(event: MouseEvent, row: LibraryRow): boolean {
      const leads = row.href !== undefined;
      // Enter on the link, or a screen reader.
      if (event.detail === 0) return leads;
      const choosing = host.chosen.size > 0;
      if (event.ctrlKey || event.metaKey || (byFinger && choosing)) {
        toggle(row);
      } else if (event.shiftKey) {
        focusTargetOf(rowElement(list, row.key))?.focus();
        const first = host.rows.find(({ key }) => host.chosen.has(key));
        chooseRange(host, anchorOf(host) ?? first?.key ?? row.key, row.key);
      } else if (!leads) {
        chooseOnly(row);
      } else if (row.kind === 'folder') {
        return true;
      } else {
        if (choosing) chooseOnly(row);
        return !host.showDetails(row) && !choosing;
      }
      return false;
    }

    /** Opens a file whose single click does something else. */
    function openFile(event: MouseEvent) {
      const row = rowAt(event.target);
      const modified = event.ctrlKey || event.metaKey || event.shiftKey;
      if (row?.kind !== 'file' || followed || modified || byFinger || isControl(event.target))
        return;
      if (row.href !== undefined) focusTargetOf(rowElement(list, row.key))?.click();
    }

    function key(event: KeyboardEvent) {
      if (isField(event.target) || event.altKey) return;
      const row = rowAt(event.target);
      if (pressed(event, row)) event.preventDefault();
    }

    function pressed(event: KeyboardEvent, row: LibraryRow | undefined): boolean {
      if (event.ctrlKey || event.metaKey) {
        if (event.key.toLowerCase() !== 'a') return false;
        host.choose(new Set(host.rows.map((one) => one.key)), 'adjust');
        return true;
      }
      if (event.key === 'F2') return host.runAct('rename', row);
      if (event.key === 'Delete') return host.runAct('delete', row);
      // What else is in a row has keys of its own.
      if (!row || event.target !== focusTargetOf(rowElement(list, row.key))) return false;
      if (event.key === ' ') {
        // A check box does so by itself.
        if (event.target instanceof HTMLInputElement) return false;
        toggle(row);
        return true;
      }
      const step = STEPS[host.grid ? 'grid' : 'list'].indexOf(event.key);
      if (step < 0) return false;
      move(row, step === 0 ? -1 : 1, event.shiftKey);
      return true;
    }

    function move(from: LibraryRow, by: number, chooses: boolean) {
      const to = host.rows[host.rows.indexOf(from) + by];
      if (!to) return;
      focusRow(list, to.key);
      if (chooses) chooseRange(host, anchorOf(host) ?? from.key, to.key);
    }

    list.addEventListener('click', click, { signal });
    list.addEventListener('dblclick', openFile, { signal });
    list.addEventListener('keydown', key, { signal });
    list.addEventListener(
      'pointerdown',
      ({ pointerType }) => (byFinger = pointerType === 'touch'),
      { signal, capture: true },
    );
    // The browser would mark all the text up to the row.
    list.addEventListener(
      'mousedown',
      (event) => {
        if (event.shiftKey && rowAt(event.target) && !isControl(event.target))
          event.preventDefault();
      },
      { signal },
    );
    return end;
  };
}

const STEPS = { list: ['ArrowUp', 'ArrowDown'], grid: ['ArrowLeft', 'ArrowRight'] };

/** Chooses all from the anchor to a row. */
function chooseRange(host: GestureHost, from: string, to: string) {
  host.anchor = from;
  const keys = host.rows.map(({ key }) => key);
  const ends = [keys.indexOf(from), keys.indexOf(to)];
  host.choose(new Set(keys.slice(Math.min(...ends), Math.max(...ends) + 1)), 'replace');
}

/** Where a range begins, as long as that row is chosen. */
const anchorOf = ({ anchor, chosen }: GestureHost) =>
  anchor !== undefined && chosen.has(anchor) ? anchor : undefined;

function listening() {
  const events = new AbortController();
  return { signal: events.signal, end: () => events.abort() };
}

const isControl = (target: EventTarget | null) =>
  target instanceof Element &&
  target.closest('input, textarea, select, label, button, [popover]') !== null;

const isField = (target: EventTarget | null) =>
  target instanceof Element &&
  (target.closest('[popover], textarea, select') !== null ||
    target.matches('input:not([type="checkbox"])'));
