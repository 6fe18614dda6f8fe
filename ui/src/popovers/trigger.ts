import type { HTMLAttributes } from 'svelte/elements';

/** What else a popover or menu hands on to its trigger, whichever element that is. */
export interface TriggerAttributes extends Omit<
  HTMLAttributes<HTMLElement>,
  'class' | 'children' | 'onclick'
> {
  disabled?: boolean | undefined;
  /** Why it is disabled. */
  reason?: string | undefined;
  onclick?: ((event: MouseEvent) => void) | undefined;
}
