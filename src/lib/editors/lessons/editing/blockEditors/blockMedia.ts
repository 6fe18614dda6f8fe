import { createContext } from 'svelte';

export type MediaKind = 'image' | 'video' | 'audio';

/** What the editors of blocks know of pictures, films and sounds. */
export interface BlockMedia {
  /** Where a file lies that the lesson names; undefined until it is there. */
  addressOf(path: string): string | undefined;
  /** Stores a file beside the lesson. `error` is a sentence for the person. */
  upload(file: File): Promise<{ key: string } | { error: string }>;
}

export const [getBlockMedia, provideBlockMedia] = createContext<BlockMedia>();

/** As `props` have it. Its empty form stands wherever a block has none yet. */
export interface MediaSource {
  mode: 'url' | 'asset';
  value: string;
  alt: string;
  credit?: string;
  /** Where an editor finds it. */
  resolved?: string;
  /** Of films. */
  aspectRatio?: string;
}

export const NO_MEDIA: MediaSource = { mode: 'url', value: '', alt: '' };

export const hasMedia = ({ resolved, value }: Partial<MediaSource>): boolean =>
  (resolved ?? value ?? '') !== '';
