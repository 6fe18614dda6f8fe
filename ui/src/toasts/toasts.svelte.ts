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
}

interface ToastOptions {
  detail?: string | undefined;
  /** It stays until it is dismissed. */
  sticky?: boolean | undefined;
}

/** The messages that are shown, the oldest first. */
export const toasts = $state<{ items: Toast[] }>({ items: [] });

let last = 0;

/** Shows a message for a while; its id dismisses it earlier. */
export function toast(
  text: string,
  tone: ToastTone = 'good',
  action?: ToastAction,
  { detail, sticky = false }: ToastOptions = {},
): number {
  last += 1;
  const id = last;
  toasts.items.push({ id, text, tone, action, detail });
  if (!sticky) setTimeout(() => dismissToast(id), TOAST_MS);
  return id;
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
