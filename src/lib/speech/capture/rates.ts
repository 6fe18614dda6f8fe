/** Ogg counts the samples of Opus at this rate, whatever the microphone's is. */
export const DICTATION_SAMPLE_RATE = 48_000;
/** In bits per second. */
export const DICTATION_BITRATE = 24_000;
/** How long a packet is that does not say so: 20 ms. */
export const DEFAULT_PACKET_SAMPLES = 960;
/** How long the newest take is held back, for what is said right after it to join it. */
export const TAKE_HOLD_MS = 1_500;
