import type { Attachment } from 'svelte/attachments';

/** How a run is stopped. */
export interface Stop {
  /** The form action that stops it. */
  href: string;
  label: string;
  /** Asks first, with this as the answer. */
  confirm?: string | undefined;
  /** The stop was sent: says so. */
  stopping?: string | undefined;
  /** Sends the form in the browser's place. */
  enhance?: Attachment<HTMLFormElement> | undefined;
}
