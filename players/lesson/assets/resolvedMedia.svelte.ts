import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import { untrack } from 'svelte';
import type { AssetResolver } from './assetResolver.ts';

export interface ResolvedMedia {
  /** The address to show, "" when there is none. */
  readonly value: string;
  readonly loading: boolean;
}

/** Follows a reference to the address where it lies. What comes late for an earlier reference is left aside. */
export function resolvedMedia(
  media: () => MediaRef | undefined,
  resolve: AssetResolver,
): ResolvedMedia {
  const first = untrack(() => resolve(media()));
  let isFirst = true;
  let value = $state(first.sync);
  let loading = $state(first.async !== undefined);

  $effect(() => {
    const wanted = media();
    const found = isFirst ? first : resolve(wanted);
    isFirst = false;
    value = found.sync;
    loading = found.async !== undefined;
    let isLate = false;
    const wait = async () => {
      // Without its file a block shows what it shows then.
      const better = await found.async?.catch(() => '');
      if (isLate) return;
      value = better || value;
      loading = false;
    };
    if (found.async) void wait();
    return () => (isLate = true);
  });

  return {
    get value() {
      return value;
    },
    get loading() {
      return loading;
    },
  };
}
