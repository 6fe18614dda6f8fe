import { dismissToast, toasts, type ToastAction } from '@dovrane/ui';

/** How the latest act is taken back, for whoever comes too late for its message. */
let last: ToastAction | undefined;

/** Once it was used, it is gone: an act comes back once. */
export function rememberUndo(action: ToastAction | undefined): ToastAction | undefined {
  if (!action) return undefined;
  const own: ToastAction = {
    ...action,
    run() {
      if (last === own) last = undefined;
      action.run();
    },
  };
  last = own;
  return own;
}

export function undoLast(): boolean {
  if (!last) return false;
  const { run } = last;
  // Its message would offer what has been done.
  const told = toasts.items.find(({ action }) => action?.run === run);
  if (told) dismissToast(told.id);
  run();
  return true;
}
