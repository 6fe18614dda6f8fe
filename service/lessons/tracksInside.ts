import { barePath } from '@dovrane/engines/lessons/flow/files.ts';
import { isAddress } from '@dovrane/engines/lessons/kinds/media.ts';
import type { StoredLesson } from './storedLesson.ts';

/** What films and sounds call their files of words. */
const TRACKS = new Set(['captions', 'descriptions', 'chapters']);

/**
 * The same lesson with its captions and chapters as addresses that hold them. A page in a folder on a disk may play the film
 * beside it, but not read its words.
 */
export function withTracksInside(
  lesson: StoredLesson,
  bytesOf: (path: string) => Uint8Array | undefined,
): StoredLesson {
  const inside = (path: string) => {
    const bytes = isAddress(path) ? undefined : bytesOf(barePath(path));
    return bytes ? `data:text/vtt;base64,${Buffer.from(bytes).toString('base64')}` : path;
  };
  const moved = (track: unknown): unknown => {
    if (typeof track === 'string') return inside(track);
    if (Array.isArray(track)) return track.map(moved);
    const src: unknown = Object(track)['src'];
    return typeof src === 'string' ? { ...Object(track), src: inside(src) } : track;
  };
  const written = JSON.stringify(lesson.sections, (member, value: unknown) =>
    TRACKS.has(member) ? moved(value) : value,
  );
  return { ...lesson, sections: JSON.parse(written) };
}
