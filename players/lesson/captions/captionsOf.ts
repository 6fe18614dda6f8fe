import { mediaIn, type MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';

/** The file with the words of a sound: the one that is meant for everybody, else the first. */
export function captionsOf(media: MediaRef | undefined): MediaRef | undefined {
  const tracks = media?.captions ?? [];
  return mediaIn((tracks.find((track) => track.default) ?? tracks[0])?.src);
}
