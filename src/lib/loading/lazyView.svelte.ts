import type { Component } from 'svelte';

/**
 * A view whose code is fetched when the first of its kind is drawn: `{const Report = $derived(report())}`.
 * Undefined until it is here, and at once from then on.
 */
export function lazyView<Props extends object>(
  load: () => Promise<{ default: Component<Props> }>,
): () => Component<Props> | undefined {
  let view = $state.raw<Component<Props>>();
  let asked = false;
  return () => {
    if (!asked) {
      asked = true;
      load().then(
        (module) => (view = module.default),
        // The next one that is drawn tries again.
        () => (asked = false),
      );
    }
    return view;
  };
}
