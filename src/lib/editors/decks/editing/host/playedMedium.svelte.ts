import { mediaTypeOf } from '@dovrane/engines/deck/mediaType.ts';
import type { MediaKind, PlayedMedia } from '../editorOptions.ts';

/** The film or the sound that plays over the slides. */
export class PlayedMedium {
  now = $state.raw<{ url: string; kind: MediaKind }>();
  /** Of the bytes that play, and has to be given back. */
  #own: string | undefined;

  play = ({ file, kind, bytes, url }: PlayedMedia): void => {
    this.stop();
    if (!url && bytes.length > 0) {
      const type = mediaTypeOf(file) ?? (kind === 'audio' ? 'audio/mpeg' : 'video/mp4');
      this.#own = URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type }));
    }
    const address = url ?? this.#own;
    if (address) this.now = { url: address, kind };
  };

  stop = (): void => {
    if (this.#own) URL.revokeObjectURL(this.#own);
    this.#own = undefined;
    this.now = undefined;
  };
}
