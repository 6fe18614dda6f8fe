/** How often a recorder hands out what it has. */
export const RECORDER_SLICE_MS = 250;

const TYPES = ['audio/webm;codecs=opus', 'audio/webm', 'audio/mp4'];
const BITS_PER_SECOND = 24_000;

/** A recording that goes on. */
export interface MediaRecording {
  /** What there is of it. */
  read(): Blob;
  /** Ends it; answers all of it. */
  close(): Promise<Blob>;
  /** Ends it for nobody. */
  drop(): void;
}

/** Records with the browser's own recorder. */
export function recordPiece(stream: MediaStream): MediaRecording {
  const mimeType = TYPES.find((type) => MediaRecorder.isTypeSupported(type));
  const recorder = new MediaRecorder(stream, {
    audioBitsPerSecond: BITS_PER_SECOND,
    ...(mimeType && { mimeType }),
  });
  const chunks: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => {
    if (data.size > 0) chunks.push(data);
  });
  const read = () => new Blob(chunks, { type: chunks[0]?.type || 'audio/webm' });
  const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve));
  const stop = () => {
    if (recorder.state !== 'inactive') recorder.stop();
  };
  recorder.start(RECORDER_SLICE_MS);
  return {
    read,
    async close() {
      stop();
      await stopped;
      return read();
    },
    drop: stop,
  };
}
