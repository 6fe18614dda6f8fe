/** How long a toast stays, unless it is sticky. */
export const TOAST_MS = 5000;

export type ToastTone = 'good' | 'bad' | 'warn' | 'info';

export interface ToastAction {
  label: string;
  run: () => void;
}

export interface Toast {
  /** Counts up from 1; never used again. */
  id: number;
  text: string;
  tone: ToastTone;
  action?: ToastAction | undefined;
  /** A second line. */
  detail?: string | undefined;
  /** It stays until it is dismissed. */
  sticky?: true | undefined;
}

interface ToastOptions {
  detail?: string | undefined;
  sticky?: boolean | undefined;
}

/** The messages that are shown, the oldest first. */
export const toasts = $state<{ items: Toast[] }>({ items: [] });

let last = 0;

/**
 * Shows a message for a while; its id dismisses it earlier. One that says the same already gives way to
 * it, so that what fails again and again is told each time and does not pile up.
 */
export function toast(
  text: string,
  tone: ToastTone = 'good',
  action?: ToastAction,
  { detail, sticky = false }: ToastOptions = {},
): number {
  last += 1;
  const id = last;
  const next: Toast = { id, text, tone, action, detail, sticky: sticky || undefined };
  toasts.items = [...toasts.items.filter((shown) => !givesWay(shown, next)), next];
  if (!sticky) setTimeout(() => dismissToast(id), TOAST_MS);
  return id;
}

/** An action belongs to its own occasion, and what stays to whoever will dismiss it. */
function givesWay(shown: Toast, next: Toast): boolean {
  if (shown.action || next.action || shown.sticky || next.sticky) return false;
  return shown.text === next.text && shown.tone === next.tone && shown.detail === next.detail;
}

export function dismissToast(id: number): void {
  toasts.items = toasts.items.filter((shown) => shown.id !== id);
}

export function clearToasts(): void {
  toasts.items = [];
}

/** The latest message while it is shown: an older one that it leaves behind is not announced again. */
export function latestToast(): Toast | undefined {
  const newest = toasts.items.at(-1);
  return newest?.id === last ? newest : undefined;
}
