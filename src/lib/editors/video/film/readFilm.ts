import { canEncodeVideo } from 'mediabunny';
import { durationOf, openFilm } from './openFilm.ts';

export interface FilmFacts {
  /** In seconds. */
  duration: number;
  /** In pixels, as it is shown. */
  width: number;
  height: number;
  hasSound: boolean;
}

/** What has to be known to cut a film; undefined for one that this browser cannot read. */
export async function readFilm(address: string): Promise<FilmFacts | undefined> {
  const film = openFilm(address);
  try {
    const pictures = await film.getPrimaryVideoTrack();
    if (!(await pictures?.canDecode())) return undefined;
    return {
      duration: await durationOf(film),
      width: (await pictures?.getDisplayWidth()) ?? 0,
      height: (await pictures?.getDisplayHeight()) ?? 0,
      hasSound: (await film.getPrimaryAudioTrack()) !== null,
    };
  } finally {
    film.dispose();
  }
}

/** Whether this browser can write films at all. */
export async function canWriteFilms(): Promise<boolean> {
  return (await canEncodeVideo('avc')) || canEncodeVideo('vp9');
}
