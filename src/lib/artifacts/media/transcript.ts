/** Something that is said in a film or a recording. */
export interface TranscriptSegment {
  index: number;
  /** Null when nobody knows when it is said. */
  startMs: number | null;
  text: string;
}

/** The lines of a WebVTT file, each without its marks. */
export function readCaptions(file: string): TranscriptSegment[] {
  const cues = file
    .replaceAll(/\r\n?/g, '\n')
    .split(/\n{2,}/)
    .flatMap((block) => {
      const [, hours = 0, minutes, seconds, said = ''] = CUE.exec(block) ?? [];
      const start = (Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds);
      const text = new VTTCue(0, 1, said).getCueAsHTML().textContent.replaceAll(/\s+/g, ' ').trim();
      return text ? [{ startMs: Math.round(start * 1000), text }] : [];
    });
  return cues.map((cue, index) => ({ index, ...cue }));
}

/** The times stand on a line of their own, maybe below a name; what is said follows. */
const CUE = /^[ \t]*(?:(\d+):)?(\d\d):(\d\d\.\d{3})[ \t]+-->.*\n?([^]*)/m;

/** The last one that has begun; -1 before the first. */
export function segmentAt(segments: readonly TranscriptSegment[], seconds: number): number {
  return segments.findLastIndex(({ startMs }) => startMs !== null && startMs <= seconds * 1000);
}

/** "1:05", or a dash without a time. */
export function timeLabel(startMs: number | null): string {
  if (startMs === null) return '—';
  const seconds = Math.max(0, Math.floor(startMs / 1000));
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}
