/** The look of a dialog that is open without being modal: drawn so before scripts run. */
export const NON_MODAL_SCRIM =
  '[&[open]:not(:modal)]:fixed [&[open]:not(:modal)]:inset-0 [&[open]:not(:modal)]:z-50 [&[open]:not(:modal)]:shadow-scrim';

/** Brings a dialog to the wanted state. Its title takes the focus, unless something in it asks for it. */
export function syncModal(dialog: HTMLDialogElement | null | undefined, open: boolean): void {
  if (!dialog) return;
  const modal = dialog.matches(':modal');
  if (open && !modal) {
    dialog.removeAttribute('open');
    dialog.showModal();
    if (dialog.querySelector('[autofocus]')) return;
    dialog.querySelector<HTMLElement>('[data-dialog-title]')?.focus({ preventScroll: true });
  } else if (!open && modal) {
    dialog.close();
  } else if (!open) {
    dialog.removeAttribute('open');
  }
}

let modals = 0;

/** Keeps the page from scrolling until every caller has released it. */
export function lockModalScroll(root: HTMLElement = document.documentElement): () => void {
  modals += 1;
  if (modals === 1) {
    // A page with a scroll bar keeps its place, so that nothing moves.
    root.dataset['modalOpen'] = root.scrollHeight > root.clientHeight ? 'scrolls' : '';
  }
  let held = true;
  return () => {
    if (!held) return;
    held = false;
    modals -= 1;
    if (modals === 0) delete root.dataset['modalOpen'];
  };
}

/** For a dialog's `cancel` event: the dialog stays while its owner keeps it open. */
export function cancelKeepsOpen(event: Event, close: () => void, isOpen: () => boolean): void {
  close();
  if (isOpen()) event.preventDefault();
}

/** For a dialog's `close` event: the platform may close it unasked. */
export function reopenIfKept(
  dialog: HTMLDialogElement,
  close: () => void,
  isOpen: () => boolean,
): void {
  if (dialog.open || !isOpen()) return;
  close();
  if (isOpen()) syncModal(dialog, true);
}

/** Tells a press on the backdrop from one that only began or ended there, such as a selection of text. */
export function backdropClick(dialog: () => HTMLElement | null | undefined) {
  let pressed = false;

  function isOnBackdrop({ target, clientX: x, clientY: y }: MouseEvent): boolean {
    const element = dialog();
    if (!element || target !== element) return false;
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return x < left || x > right || y < top || y > bottom;
  }

  return {
    began(event: MouseEvent) {
      pressed = isOnBackdrop(event);
    },
    closes(event: MouseEvent): boolean {
      const closes = pressed && isOnBackdrop(event);
      pressed = false;
      return closes;
    },
  };
}
