import * as v from 'valibot';

/** Where sound goes or comes from as bytes, which no channel carries. */
export const TAKES_PATH = '/v1/audio/takes';
export const SPEECH_PATH = '/v1/audio/speech';
export const TRANSCRIPTIONS_PATH = '/v1/audio/transcriptions';
export const TRANSLATIONS_PATH = '/v1/audio/translations';

/** Names a take that the service holds, and says where in it the bytes of the request begin. */
export const TAKE_HEADER = 'x-take';
export const TAKE_OFFSET_HEADER = 'x-take-offset';

/** The most bytes of sound that are written down at once. */
export const TRANSCRIBE_MAX_BYTES = 25_000_000;

/**
 * "hold" only brings bytes, "final" asks for the whole text of a take, and "preview" for what can
 * already be said of one that goes on.
 */
export const takeModes = ['hold', 'final', 'preview'] as const;
export type TakeMode = (typeof takeModes)[number];

/** The query of `TAKES_PATH`, as it comes in an address. */
export const takeQuerySchema = v.object({
  mode: v.picklist(takeModes),
  /** The language that is probably spoken. */
  language: v.optional(v.string()),
  /** "true" when the answer is to say when each part was spoken. */
  timed: v.optional(v.picklist(['true', 'false'])),
});

const segmentSchema = v.object({
  /** In seconds from the beginning. */
  start: v.number(),
  end: v.number(),
  text: v.string(),
});
export type Segment = v.InferOutput<typeof segmentSchema>;

/** What is said in a sound, and when. */
export const transcriptionSchema = v.object({
  text: v.string(),
  segments: v.array(segmentSchema),
  language: v.optional(v.string()),
  /** In seconds. */
  duration: v.optional(v.number()),
  words: v.optional(v.array(v.object({ start: v.number(), end: v.number(), word: v.string() }))),
});
export type Transcription = v.InferOutput<typeof transcriptionSchema>;

const unread = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

/** What the service says of a take that it was sent; a member that it says wrongly counts as missing. */
export const takeAnswerSchema = v.object({
  text: unread(v.string()),
  /** The end of the text is missing. */
  cut: unread(v.boolean()),
  /** False when this service keeps no takes, so that each request has to bring the whole one. */
  held: unread(v.boolean()),
  /** How many bytes of the take it has. */
  takeLength: unread(v.number()),
  /** When each part was spoken, for a take that asked for it. */
  timed: unread(transcriptionSchema),
  /** With a 503: how long to leave what writes it down alone. */
  retryAfterSeconds: unread(v.number()),
});
export type TakeAnswer = v.InferOutput<typeof takeAnswerSchema>;

/** What is to be read aloud. */
export const speechRequestSchema = v.object({
  input: v.pipe(v.string(), v.nonEmpty()),
  /** Decides where the text itself does not show its language. */
  language: v.string(),
});
export type SpeechRequest = v.InferOutput<typeof speechRequestSchema>;
