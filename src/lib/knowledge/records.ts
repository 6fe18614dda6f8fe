import * as v from 'valibot';

const count = v.pipe(v.number(), v.integer(), v.minValue(0));

export const KNOWLEDGE_STATES = ['ready', 'indexing', 'failed'] as const;
export type KnowledgeState = (typeof KNOWLEDGE_STATES)[number];

/** A set of files that agents draw on. */
export const knowledgeBaseSchema = v.object({
  id: v.string(),
  name: v.string(),
  description: v.fallback(v.string(), ''),
  state: v.picklist(KNOWLEDGE_STATES),
  /** ISO date-times, as `createdAt` of a source. */
  updatedAt: v.string(),
  sourceCount: count,
  sizeBytes: count,
  /** Those that read it. */
  assistants: v.fallback(v.array(v.unknown()), []),
  projects: v.fallback(v.array(v.object({ id: v.string(), name: v.string() })), []),
  visibility: v.string(),
});
export type KnowledgeBase = v.InferOutput<typeof knowledgeBaseSchema>;

export const knowledgeBasesPageSchema = v.object({
  items: v.array(knowledgeBaseSchema),
  total: count,
  /** How many there are in each state. */
  states: v.object({ ready: count, indexing: count, failed: count }),
});
export type KnowledgeBasesPage = v.InferOutput<typeof knowledgeBasesPageSchema>;

export const SOURCE_STATUSES = [
  'queued',
  'extracting',
  'chunking',
  'embedding',
  'indexed',
  'failed',
  'deleting',
] as const;
export type SourceStatus = (typeof SOURCE_STATUSES)[number];

/** Why a file could not be read; "truncated" when only its beginning was. */
export const SOURCE_ERRORS = [
  'unsupported',
  'unreadable',
  'protected',
  'no_text',
  'too_large',
  'truncated',
] as const;
export type SourceError = (typeof SOURCE_ERRORS)[number];

/** One file of a base. */
export const knowledgeSourceSchema = v.object({
  id: v.string(),
  name: v.string(),
  mimeType: v.string(),
  status: v.picklist(SOURCE_STATUSES),
  lastError: v.nullable(v.object({ code: v.string() })),
  /** Null until its bytes have come. */
  sizeBytes: v.nullable(count),
  passageCount: count,
  createdAt: v.string(),
});
export type KnowledgeSource = v.InferOutput<typeof knowledgeSourceSchema>;

/** A part of a file that can be cited. */
export const passageSchema = v.object({
  heading: v.string(),
  page: v.nullable(count),
  text: v.string(),
});
export type Passage = v.InferOutput<typeof passageSchema>;

export const knowledgeSourcesPageSchema = v.object({
  items: v.array(knowledgeSourceSchema),
  total: count,
  /** The one that was asked for; null when its file has changed since. */
  passage: v.optional(v.nullable(passageSchema)),
});
export type KnowledgeSourcesPage = v.InferOutput<typeof knowledgeSourcesPageSchema>;
