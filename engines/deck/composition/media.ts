import * as v from 'valibot';

/** A picture, a film or a sound: its address, or that with what is known of it. */
export const mediaRef = v.union([
  v.string(),
  v.looseObject({
    /** "generate": it is still to be made. */
    mode: v.optional(v.picklist(['url', 'generate']), 'url'),
    value: v.optional(v.string(), ''),
    alt: v.optional(v.string()),
    /** The address of a small picture, shown until the large one is there. */
    lqip: v.optional(v.string()),
    /** Seconds. */
    duration: v.optional(v.number()),
  }),
]);
export type MediaRef = v.InferOutput<typeof mediaRef>;

/** Empty when there is nothing to load. */
export function addressOf(media: MediaRef | undefined): string {
  if (typeof media === 'string') return media;
  return media?.mode === 'url' ? media.value : '';
}

const ACCEPTED = {
  image:
    /^(https?:|file:|data:|blob:|dovrane-asset:|\.{0,2}\/)|^[^\s/:]+\.(png|jpe?g|gif|webp|svg|avif|bmp)$/i,
  background: /^(https?:|file:|data:|blob:|\.{0,2}\/)/i,
  audio: /^(https?:|file:|data:|blob:|\.{0,2}\/|assets\/)/i,
  video: /./,
};

/** Whether what a reference has led to is drawn or played there. */
export const isAccepted = (address: string, use: keyof typeof ACCEPTED) =>
  ACCEPTED[use].test(address);
