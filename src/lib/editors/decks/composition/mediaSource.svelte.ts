import { addressOf, isAccepted, type MediaRef } from '@dovrane/engines/deck/composition/media.ts';
import { isForeign } from '#lib/core/isForeign.ts';

export interface ResolvedMedia {
  /** What can be shown at once. */
  value?: string | undefined;
  /** What is worth waiting for. */
  better?: Promise<string | undefined> | undefined;
}

/** Knows where the files of a presentation are. */
export type ResolveMedia = (address: string) => ResolvedMedia;

const asItIs: ResolveMedia = (value) => ({ value });

/** Follows a picture, a film or a sound to its address. */
export function useMediaSource(
  reference: () => MediaRef | undefined,
  resolver: () => ResolveMedia | undefined,
): { readonly value: string | undefined; readonly loading: boolean } {
  const address = $derived(addressOf(reference()));
  const found = $derived<ResolvedMedia>(address ? (resolver() ?? asItIs)(address) : {});
  let settled = $state.raw<{ of: ResolvedMedia; value: string | undefined }>();

  $effect(() => {
    const of = found;
    let isLeft = false;
    const settle = (value?: string) => {
      if (!isLeft) settled = { of, value };
    };
    // What can't be had leaves what is there.
    of.better?.then(settle, () => settle());
    return () => {
      isLeft = true;
    };
  });

  return {
    get value() {
      return (settled?.of === found && settled.value) || found.value;
    },
    get loading() {
      return found.better !== undefined && settled?.of !== found;
    },
  };
}

/** The address, if a page may show it there. */
export const shownAddress = (
  address: string | undefined,
  use: Parameters<typeof isAccepted>[1],
): string | undefined =>
  address && isAccepted(address, use) && !isForeign(address) ? address : undefined;
