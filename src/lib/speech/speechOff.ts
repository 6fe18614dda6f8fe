/** What of speech a person can use. */
export interface SpeechAvailability {
  /** Texts can be read aloud. */
  speech: boolean;
  /** What somebody says can be written down. */
  transcription: boolean;
  /** The longest take that is written down as a whole. */
  windowSeconds: number;
}

export const SPEECH_OFF: SpeechAvailability = {
  speech: false,
  transcription: false,
  windowSeconds: 30,
};
