import * as v from 'valibot';
import { route } from './route.ts';

/** A refusal as the service tells it (RFC 9457), with whatever else it says. */
const problemSchema = v.looseObject({
  type: v.string(),
  title: v.string(),
  status: v.pipe(v.number(), v.integer(), v.minValue(400), v.maxValue(599)),
  detail: v.optional(v.string()),
  /** The refusal's fixed word. */
  code: v.optional(v.string()),
  /** Tells refusals of one code apart. */
  reason: v.optional(v.string()),
});
export type ProblemDocument = v.InferOutput<typeof problemSchema>;

const resultSchema = v.object({
  threadId: v.string(),
  title: v.string(),
  messageId: v.string(),
  /** The run that answers; null when it was refused. */
  runId: v.nullable(v.string()),
  /** Why no run started; the thread and its message stay. */
  runRefused: v.optional(problemSchema),
});
export type ThreadStartResult = v.InferOutput<typeof resultSchema>;

export interface StartedFile {
  name: string;
  /** Empty when the upload gave none. */
  sha256: string;
  sizeBytes: number;
  mimeType: string;
}

export interface RunSettings {
  locale: string;
  modelOverride?: string;
  reasoning_effort?: string | null;
  permissionMode?: string | null;
}

/** A conversation with its first message. */
export interface ThreadStart {
  /** Chosen by the page: the same start sent again makes no second thread. */
  id: string;
  projectId?: string;
  title?: string;
  message: { content: string };
  files?: StartedFile[];
  /** An artefact to work on, by its bare id. */
  attachDocument?: string;
  run: RunSettings;
  /** The draft that the message came from; it is removed with it. */
  draftEtag?: string;
}

export const threadStartRoutes = {
  'thread:start': route<ThreadStart, ThreadStartResult>()({
    method: 'POST',
    address: '/v1/threads/start',
    body: (start) => start,
    transform: (result) => v.parse(resultSchema, result),
  }),
};
