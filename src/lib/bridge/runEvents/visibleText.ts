/**
 * The runtime writes messages of its own into a thread. Each begins with a comment that names its
 * kind, which no reader ever sees.
 */
export const HIDDEN_MARKER_PREFIX = '<!-- DOVRANE:';

/** What an agent writes between these tags is meant for the runtime, and no reader sees it. */
export const ASIDE = { opening: '<aside-note>', closing: '</aside-note>' };

const HIDDEN = new RegExp(
  `${HIDDEN_MARKER_PREFIX}[\\s\\S]*?-->\\s*|${ASIDE.opening}[\\s\\S]*?${ASIDE.closing}\\s*`,
  'g',
);

/** What a person reads of a text: all of it but what is meant for the runtime. */
export function visibleTextOf(text: string): string {
  const hides = text.includes(HIDDEN_MARKER_PREFIX) || text.includes(ASIDE.opening);
  return hides ? text.replace(HIDDEN, '') : text;
}

/** A text for comparison only: the service may store it with other spaces than it was sent with. */
export function normalContentOf(content: string): string {
  return visibleTextOf(content).normalize().replace(/\s+/g, ' ').trim();
}

const RUNTIME_KINDS = [
  'memory_fold',
  'post_compact_attachments',
  'file_inventory',
  'task_notification',
  'runtime_apology',
  'planner_contract_repair',
  'edit_verification',
] as const;

const runtimeKinds: ReadonlySet<unknown> = new Set(RUNTIME_KINDS);

/** The kind of a message that the runtime wrote; undefined for a turn of a person or an agent. */
export function runtimeKindOf(message: {
  content: string;
  metadata?: Record<string, unknown>;
}): string | undefined {
  const named = message.metadata?.['kind'];
  if (typeof named === 'string' && runtimeKinds.has(named)) return named;
  // Only at the start: a person may quote a marker in the middle of a sentence.
  const content = message.content.trimStart();
  return RUNTIME_KINDS.find((kind) =>
    content.startsWith(HIDDEN_MARKER_PREFIX + kind.toUpperCase()),
  );
}

/** None of these is shown half-written. */
export const SAFE_CUT_MARKERS: readonly string[] = [
  HIDDEN_MARKER_PREFIX,
  ASIDE.opening,
  ASIDE.closing,
];

/** Markup that would jump when its end arrives: a link without its address, and a tag. */
export const OPEN_CONSTRUCTS: readonly RegExp[] = [
  /!?\[[^\]\n]{0,300}(?:\](?:\([^)\n]{0,2000})?)?$/,
  /<\/?[a-z][^<>\n]{0,300}$/i,
];

/** Stands before what the service wrote for the person word by word. */
const AS_WRITTEN = 'message: ';

/** A text of the service that is meant to be shown as it is, without the mark that says so. */
export function writtenText(text: string): string | undefined {
  return text.startsWith(AS_WRITTEN) ? text.slice(AS_WRITTEN.length) : undefined;
}

/** Any other text of the service, on one line and without Markdown's marks. */
export function cleanText(text: string): string {
  return text.replace(/[`*]+/g, '').replace(/\s+/g, ' ').trim();
}
