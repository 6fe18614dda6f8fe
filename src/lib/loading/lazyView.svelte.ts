import { untrack, type Component } from 'svelte';

export interface LazyView<Props extends object> {
  /** Undefined until it is here, and at once from then on. */
  (): Component<Props> | undefined;
  /**
   * Fetches it before it is drawn, so that nothing has to make room for it. Undefined when nothing is to be waited for:
   * it is here, or could not be fetched.
   */
  fetch(): Promise<void> | undefined;
}

/** A view whose code is fetched when the first of its kind is drawn: `{const Report = $derived(report())}`. */
export function lazyView<Props extends object>(
  load: () => Promise<{ default: Component<Props> }>,
): LazyView<Props> {
  let view = $state.raw<Component<Props>>();
  let coming: Promise<void> | undefined;
  let failed = false;
  const begin = () =>
    (coming ??= load().then(
      (module) => void (view = module.default),
      () => {
        // The next one that is drawn tries again.
        coming = undefined;
        failed = true;
      },
    ));
  const now = () => {
    if (!view) void begin();
    return view;
  };
  return Object.assign(now, { fetch: () => (untrack(() => view) || failed ? undefined : begin()) });
}
