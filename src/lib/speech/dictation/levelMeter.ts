const FFT_SIZE = 512;
/** The byte that stands for silence; the others are as far from it as the sound is loud. */
const MIDDLE = 128;

/** How loud it is at a microphone, from 0 to 1. */
export interface LevelMeter {
  /** Follows the sound calmly, for the eye. */
  readonly smoothed: number;
  /** The loudest moment since the last call. */
  takePeak(): number;
  close(): void;
}

export function startLevelMeter(stream: MediaStream): LevelMeter {
  const graph = new AudioContext();
  const analyser = new AnalyserNode(graph, { fftSize: FFT_SIZE });
  graph.createMediaStreamSource(stream).connect(analyser);
  const bytes = new Uint8Array(FFT_SIZE);
  let smoothed = 0;
  let peak: number | undefined;
  let frame = requestAnimationFrame(follow);

  function follow() {
    measure();
    frame = requestAnimationFrame(follow);
  }

  function measure(): number {
    analyser.getByteTimeDomainData(bytes);
    const level = bytes.reduce((most, byte) => Math.max(most, Math.abs(byte - MIDDLE)), 0) / MIDDLE;
    smoothed = 0.6 * smoothed + 0.4 * level;
    peak = Math.max(peak ?? 0, level);
    return peak;
  }

  return {
    get smoothed() {
      return smoothed;
    },
    takePeak() {
      // A page in the background draws no frames.
      const loudest = peak ?? measure();
      peak = undefined;
      return loudest;
    },
    close() {
      cancelAnimationFrame(frame);
      void graph.close();
    },
  };
}
