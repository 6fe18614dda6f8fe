import type { MediaKind, PlayedMedia } from '../editorOptions.ts';

const TYPES = new Map([
  ['mp3', 'audio/mpeg'],
  ['m4a', 'audio/mp4'],
  ['wav', 'audio/wav'],
  ['ogg', 'audio/ogg'],
  ['mp4', 'video/mp4'],
  ['m4v', 'video/mp4'],
  ['mov', 'video/quicktime'],
  ['webm', 'video/webm'],
]);

/** The film or the sound that plays over the slides. */
export class PlayedMedium {
  now = $state.raw<{ url: string; kind: MediaKind }>();
  /** Of the bytes that play, and has to be given back. */
  #own: string | undefined;

  play = ({ file, kind, bytes, url }: PlayedMedia): void => {
    this.stop();
    if (!url && bytes.length > 0) {
      const ending = file.slice(file.lastIndexOf('.') + 1).toLowerCase();
      const type = TYPES.get(ending) ?? (kind === 'audio' ? 'audio/mpeg' : 'video/mp4');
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
