/** The modal dialogs that are open, the topmost last. */
let open = $state.raw<readonly HTMLDialogElement[]>([]);

/**
 * Every modal component enters its dialog as it opens, and leaves with the function that it is given. A modal dialog
 * makes the rest of the page inert: what must stay in reach moves into the topmost one.
 */
export function enterDialog(dialog: HTMLDialogElement): () => void {
  const others = () => open.filter((one) => one !== dialog);
  open = [...others(), dialog];
  return () => {
    open = others();
  };
}

/** The dialog above all others, if one is open; reactive. */
export const topDialog = (): HTMLDialogElement | undefined => open.at(-1);
