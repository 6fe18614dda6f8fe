import { addressOf, isAccepted, type MediaRef } from '@dovrane/engines/deck/composition/media.ts';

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

/** Of another host, which would learn who looks at the slide. */
export function isForeign(address: string): boolean {
  const url = URL.parse(address, location.href);
  return url !== null && /^https?:$/.test(url.protocol) && url.origin !== location.origin;
}

/** The address, if a page may show it there. */
export const shownAddress = (
  address: string | undefined,
  use: Parameters<typeof isAccepted>[1],
): string | undefined =>
  address && isAccepted(address, use) && !isForeign(address) ? address : undefined;
