export { default as Toaster } from './Toaster.svelte';
export {
  clearToasts,
  dismissToast,
  TOAST_MS,
  toast,
  toasts,
  type Toast,
  type ToastAction,
  type ToastTone,
} from './toasts.svelte.ts';
