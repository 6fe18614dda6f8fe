import type { HowList } from './createHowListEdit.svelte.ts';

export const cancelsByEscape = (edit: HowList) => (event: KeyboardEvent) => {
  if (event.key !== 'Escape') return;
  event.preventDefault();
  edit.cancel();
};
