/**
 * The runtime writes messages of its own into a thread. Each begins with a comment that names its
 * kind, which no reader ever sees.
 */
export const HIDDEN_MARKER_PREFIX = '<!-- DOVRANE:';

const KINDS = [
  'memory_fold',
  'post_compact_attachments',
  'file_inventory',
  'task_notification',
  'runtime_apology',
  'planner_contract_repair',
  'edit_verification',
] as const;

export type RuntimeMessageKind = (typeof KINDS)[number];

/** How the message of each kind opens, in the order in which they are tried. */
const HIDDEN_MARKERS: readonly { opening: string; kind: RuntimeMessageKind }[] = KINDS.map(
  (kind) => ({ opening: HIDDEN_MARKER_PREFIX + kind.toUpperCase(), kind }),
);

const runtimeKinds: ReadonlySet<unknown> = new Set(KINDS);

/** The kind of a message that the runtime wrote; undefined for a turn of a person or an agent. */
export function runtimeKindOf(message: {
  content: string;
  metadata?: Record<string, unknown>;
}): string | undefined {
  const named = message.metadata?.['kind'];
  if (typeof named === 'string' && runtimeKinds.has(named)) return named;
  // Only at the start: a person may quote a marker in the middle of a sentence.
  const content = message.content.trimStart();
  return HIDDEN_MARKERS.find(({ opening }) => content.startsWith(opening))?.kind;
}
