import { audioOfPage } from '../sound/audioOfPage.ts';

interface Stage {
  context: AudioContext;
  /** All sounds of the player go through it. */
  master: GainNode;
}

/** They accompany what is read, and startle nobody who wears headphones. */
const LOUDNESS = 0.3;

let stage: Stage | undefined;

function openStage(): Stage | undefined {
  if (stage) return stage;
  const context = audioOfPage();
  if (!context) return undefined;
  const master = context.createGain();
  master.gain.value = LOUDNESS;
  master.connect(context.destination);
  return (stage = { context, master });
}

/** Frequencies in hertz, times in seconds. */
type Tone = readonly [
  from: number,
  to: number,
  duration: number,
  delay?: number,
  waveform?: OscillatorType,
];

export function playTone(...[from, to, duration, delay = 0, waveform = 'sawtooth']: Tone): void {
  const open = openStage();
  if (!open) return;
  const { context, master } = open;
  const start = context.currentTime + delay;
  const end = start + duration;

  const oscillator = context.createOscillator();
  oscillator.type = waveform;
  oscillator.frequency.setValueAtTime(from, start);
  oscillator.frequency.exponentialRampToValueAtTime(to, end);

  const fade = context.createGain();
  fade.gain.setValueAtTime(0, start);
  fade.gain.linearRampToValueAtTime(0.35, start + 0.01);
  fade.gain.exponentialRampToValueAtTime(0.0001, end);

  oscillator.connect(fade);
  fade.connect(master);
  oscillator.start(start);
  oscillator.stop(end + 0.05);
}

export type FeedbackSound = 'correct' | 'partial' | 'wrong';

/** Up a fifth, up a tone, and a little down. */
const SOUNDS: Readonly<Record<FeedbackSound, readonly Tone[]>> = {
  correct: [
    [523, 523, 0.16, 0, 'triangle'],
    [784, 784, 0.3, 0.1, 'triangle'],
  ],
  partial: [
    [440, 440, 0.16, 0, 'triangle'],
    [494, 494, 0.24, 0.1, 'triangle'],
  ],
  wrong: [[247, 196, 0.28, 0, 'triangle']],
};

export function playFeedbackSound(kind: FeedbackSound): void {
  for (const tone of SOUNDS[kind]) playTone(...tone);
}
