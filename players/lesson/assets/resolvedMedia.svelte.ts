import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import { drawsLate } from '../context/lateDrawing.ts';
import type { AssetResolver, ResolvedAsset } from './assetResolver.ts';

export interface ResolvedMedia {
  /** The address to show, "" when there is none. */
  readonly value: string;
  readonly loading: boolean;
}

/** Follows a reference to the address where it lies, also when that moves. What comes late for an earlier reference is left aside. */
export function resolvedMedia(
  media: () => MediaRef | undefined,
  resolve: AssetResolver,
): ResolvedMedia {
  const found = $derived(resolve(media()));
  let settled = $state.raw<{ of: ResolvedAsset; better: string }>();

  $effect(() => {
    const of = found;
    let isLate = false;
    const settle = (better: string) => {
      if (!isLate) settled = { of, better };
    };
    // Without its file a block shows what it shows then.
    if (of.async) drawsLate(of.async.then(settle, () => settle('')));
    return () => {
      isLate = true;
    };
  });

  // Who shows a file begins anew with another address, and not whenever somebody looks for it again.
  const value = $derived((settled?.of === found && settled.better) || found.sync);

  return {
    get value() {
      return value;
    },
    get loading() {
      return found.async !== undefined && settled?.of !== found;
    },
  };
}
