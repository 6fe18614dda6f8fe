import { canEncodeVideo, UnsupportedInputFormatError } from 'mediabunny';
import { durationOf, openFilm } from './openFilm.ts';

export interface FilmFacts {
  /** In seconds. */
  duration: number;
  /** In pixels, as it is shown. */
  width: number;
  height: number;
  hasSound: boolean;
}

/** What has to be known to cut a film, or why this browser cannot: its pictures or its whole file are strange to it. */
export async function readFilm(address: string): Promise<FilmFacts | 'unreadable' | 'unknown'> {
  const film = openFilm(address);
  try {
    const pictures = await film.getPrimaryVideoTrack();
    if (!(await pictures?.canDecode())) return 'unreadable';
    return {
      duration: await durationOf(film),
      width: (await pictures?.getDisplayWidth()) ?? 0,
      height: (await pictures?.getDisplayHeight()) ?? 0,
      hasSound: (await film.getPrimaryAudioTrack()) !== null,
    };
  } catch (failure) {
    if (failure instanceof UnsupportedInputFormatError) return 'unknown';
    throw failure;
  } finally {
    film.dispose();
  }
}

/** Whether this browser can write films at all. */
export async function canWriteFilms(): Promise<boolean> {
  return (await canEncodeVideo('avc')) || canEncodeVideo('vp9');
}
