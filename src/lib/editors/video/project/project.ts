import * as v from 'valibot';

const time = v.pipe(v.number(), v.minValue(0));
/** A part of the picture's width or height. */
const part = v.pipe(v.number(), v.minValue(0), v.maxValue(1));

const clipSchema = v.object({
  id: v.string(),
  sourceStart: time,
  sourceEnd: time,
  timelineStart: time,
});
/** A passage of the film, and when it is shown. */
export type VideoClip = v.InferOutput<typeof clipSchema>;

const span = { id: v.string(), start: time, end: time, x: part, y: part, w: part, h: part };

const textSchema = v.object({
  ...span,
  kind: v.literal('text'),
  text: v.string(),
  color: v.string(),
  /** A colour, or "none". */
  background: v.string(),
  /** In pixels of the film. */
  fontSize: v.pipe(v.number(), v.minValue(1)),
});
const questionSchema = v.object({
  ...span,
  kind: v.literal('question'),
  question: v.string(),
  choices: v.array(v.string()),
  correctIndex: v.number(),
  pauseUntilAnswered: v.boolean(),
});
const fileSchema = v.object({
  ...span,
  kind: v.literal('file'),
  href: v.string(),
  label: v.string(),
});
const zoneSchema = v.object({
  ...span,
  kind: v.literal('zone'),
  label: v.string(),
  /** "outline", or anything else for a filled one. */
  variant: v.string(),
});
const overlaySchema = v.variant('kind', [textSchema, questionSchema, fileSchema, zoneSchema]);

export type TextOverlay = v.InferOutput<typeof textSchema>;
export type QuestionOverlay = v.InferOutput<typeof questionSchema>;
export type FileOverlay = v.InferOutput<typeof fileSchema>;
export type ZoneOverlay = v.InferOutput<typeof zoneSchema>;
/** What is shown over the film for a while. */
export type VideoOverlay = v.InferOutput<typeof overlaySchema>;
export type OverlayKind = VideoOverlay['kind'];

/** What somebody makes of one film; it is stored in this form. */
export const projectSchema = v.object({
  /** The address of the film. */
  src: v.string(),
  /** In seconds, as all times here; 0 until it is known. */
  sourceDuration: time,
  clips: v.array(clipSchema),
  overlays: v.array(overlaySchema),
  /** What is said in the film, as it was last written down, at the times of the film. */
  subtitles: v.optional(
    v.array(v.object({ start: v.number(), end: v.number(), text: v.string() })),
  ),
});
export type VideoProject = v.InferOutput<typeof projectSchema>;

export const emptyProject = (src: string): VideoProject => ({
  src,
  sourceDuration: 0,
  clips: [],
  overlays: [],
});

export const newId = (prefix: 'clip' | 'ov' | 'ov_sub') => `${prefix}_${crypto.randomUUID()}`;

/** Nothing is shown for less, and no passage is shorter. */
export const SHORTEST = 0.1;
