import { goto } from '$app/navigation';
import { isWeb } from './platform.ts';

/**
 * Goes to an address of the client. In the web build that is a full page load, and the promise stays
 * open: nothing may go on in a page that is being left.
 */
export async function navigateTo(address: string, replace = false): Promise<void> {
  if (!isWeb) {
    await goto(address, { replace });
    return;
  }
  if (replace) location.replace(address);
  else location.assign(address);
  await new Promise<never>(() => {});
}

/** Leaves the page with a POST, as a form would. */
export function postTo(address: string): void {
  if (typeof document === 'undefined') return;
  const form = document.createElement('form');
  form.method = 'post';
  form.action = address;
  form.hidden = true;
  document.body.append(form);
  form.submit();
}
