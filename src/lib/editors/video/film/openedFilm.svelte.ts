import { audioPeaks } from './audioPeaks.ts';
import { canWriteFilms, readFilm, type FilmFacts } from './readFilm.ts';
import { videoThumbnails } from './videoThumbnails.ts';

/** "unreadable" and "unknown" are for good: this browser does not know how it is written, or what file it is. */
type FilmState = 'reading' | 'ready' | 'unreadable' | 'unknown' | 'failed';

const MOST_THUMBNAILS = 60;
const PEAKS = 2000;

/** What the editor learns of a film: its length first, then what it looks and sounds like. */
export class OpenedFilm {
  state = $state<FilmState>('reading');
  facts = $state.raw<FilmFacts>();
  /** At equal distances; some may still be missing. */
  thumbnails = $state.raw<readonly (string | undefined)[]>([]);
  peaks = $state.raw<readonly number[]>([]);
  /** Whether this browser could write it anew. */
  canWrite = $state(true);

  /** Reads the film at an address; answers how to stop. */
  open(src: string): () => void {
    const leaving = new AbortController();
    this.state = 'reading';
    this.facts = undefined;
    this.thumbnails = this.peaks = [];
    void this.#read(src, leaving.signal);
    return () => leaving.abort();
  }

  async #read(src: string, signal: AbortSignal): Promise<void> {
    try {
      const [facts, canWrite] = await Promise.all([readFilm(src), canWriteFilms()]);
      if (signal.aborted) return;
      this.canWrite = canWrite;
      this.facts = typeof facts === 'string' ? undefined : facts;
      this.state = typeof facts === 'string' ? facts : 'ready';
    } catch (failure) {
      console.warn('[video-editor]', failure);
      if (!signal.aborted) this.state = 'failed';
    }
    const { duration = 0, hasSound = false } = this.facts ?? {};
    if (duration === 0 || signal.aborted) return;
    // The film can be cut without them.
    const tell = (failure: unknown) => {
      if (!signal.aborted) console.warn('[video-editor]', failure);
    };
    this.#lookThrough(src, duration, signal).catch(tell);
    if (hasSound) this.#hear(src, signal).catch(tell);
  }

  async #lookThrough(src: string, duration: number, signal: AbortSignal): Promise<void> {
    const count = Math.min(MOST_THUMBNAILS, Math.max(8, Math.ceil(duration)));
    this.thumbnails = Array.from({ length: count }, () => undefined);
    const onpicture = (thumbnail: string, index: number) => {
      if (!signal.aborted) this.thumbnails = this.thumbnails.with(index, thumbnail);
    };
    const passage = { sourceStart: 0, sourceEnd: duration };
    await videoThumbnails({ src, count, ...passage, signal, onpicture });
  }

  async #hear(src: string, signal: AbortSignal): Promise<void> {
    const { peaks } = await audioPeaks({ src, count: PEAKS, signal });
    if (!signal.aborted) this.peaks = peaks;
  }
}
