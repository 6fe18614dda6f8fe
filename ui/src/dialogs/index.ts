export { default as AnchoredSheet } from './AnchoredSheet.svelte';
export { setCancelLabel } from './cancelLabel.ts';
export { closeByAddress } from './closeByAddress.ts';
export { default as ConfirmDialog } from './ConfirmDialog.svelte';
export { Confirming } from './confirming.svelte.ts';
export { default as Dialog } from './Dialog.svelte';
export { default as Drawer } from './Drawer.svelte';
export { hasLayer } from './hasLayer.ts';
export {
  backdropClick,
  cancelKeepsOpen,
  lockModalScroll,
  NON_MODAL_SCRIM,
  reopenIfKept,
  syncModal,
} from './modal.ts';
export { namePattern } from './namePattern.ts';
export { enterDialog, topDialog } from './openDialogs.svelte.ts';
export { insideOverlay, markOverlay } from './overlay.ts';
