import { isAddress, mediaIn } from '@dovrane/engines/lessons/kinds/media.ts';
import { recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { createContext } from 'svelte';
import { isForeign } from '#lib/core/isForeign.ts';

export type MediaKind = 'image' | 'video' | 'audio';

/** What the editors of blocks know of pictures, films and sounds. */
export interface BlockMedia {
  /** Where a file lies that the lesson names; undefined until it is there. */
  addressOf(path: string): string | undefined;
  /** Stores a file beside the lesson. `error` is a sentence for the person. */
  upload(file: File): Promise<{ key: string } | { error: string }>;
  /** All that the lesson says at this moment: what it shows can be shown once more. */
  lesson?(): unknown;
}

export const [getBlockMedia, provideBlockMedia] = createContext<BlockMedia>();

/** As `props` have it. Its empty form stands wherever a block has none yet. */
export interface MediaSource {
  mode: 'url' | 'asset';
  value: string;
  alt: string;
  credit?: string | undefined;
  /** Where an editor finds it. */
  resolved?: string | undefined;
  /** Of films. */
  aspectRatio?: string | undefined;
}

export const NO_MEDIA: MediaSource = { mode: 'url', value: '', alt: '' };

export const hasMedia = ({ resolved, value }: Partial<MediaSource>): boolean =>
  (resolved ?? value ?? '') !== '';

/** Whoever writes an address alone means what lies there. */
const recordOf = (stored: unknown): Stored =>
  recordIn(typeof stored === 'string' ? mediaIn(stored) : stored);

/** What a block shows, as an editor reads it. */
export function mediaOf(stored: unknown): MediaSource {
  const own = recordOf(stored);
  const maybe = (name: string) => (own[name] == null ? undefined : textIn(own[name]));
  return {
    mode: mediaIn(own)?.mode ?? 'url',
    value: textIn(own['value']),
    alt: textIn(own['alt']),
    credit: maybe('credit'),
    resolved: maybe('resolved'),
    aspectRatio: maybe('aspectRatio'),
  };
}

/** What a block stores after a change. What was known of the file before, such as its size, goes with it. */
export function withMedia(stored: unknown, change: Partial<MediaSource>): Stored {
  const own = recordOf(stored);
  const kept = 'value' in change ? { aspectRatio: own['aspectRatio'] } : own;
  return Object.fromEntries(
    Object.entries({ ...NO_MEDIA, ...kept, ...change }).filter(([, one]) => one !== undefined),
  );
}

/** Where an editor can show it from. Nothing is asked of another host just because a block names it. */
export function addressOfMedia(media: BlockMedia, source: MediaSource): string | undefined {
  const { resolved, value } = source;
  if (resolved) return resolved;
  if (!isAddress(value)) return value ? media.addressOf(value) : undefined;
  return isForeign(value) ? undefined : value;
}
