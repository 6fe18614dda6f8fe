import type { Component } from 'svelte';

/** Asks how something is to begin that people make in their library. */
export type MakingDialog = Component<MakingDialogProps>;

export interface MakingDialogProps {
  /** It is being made. */
  busy: boolean;
  onChoose: (template: string) => void;
  onClose: () => void;
}
