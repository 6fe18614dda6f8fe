/** What agents remember, and the rules that pages and the service share. */

export const MEMORY_KINDS = ['user', 'feedback', 'project', 'reference'] as const;
export const MEMORY_ORIGINS = [
  'person',
  'extractor',
  'planner_tool',
  'reflection',
  'import',
  'legacy',
] as const;
export const MEMORY_SCOPES = ['all', 'person', 'project'] as const;
/** The special views of the list: what waits for the person, and what may be out of date. */
export const MEMORY_VIEWS = ['to-confirm', 'to-review'] as const;
export const MEMORY_REVIEW_REASONS = ['stale', 'unrecalled', 'duplicate'] as const;

export type MemoryKind = (typeof MEMORY_KINDS)[number];
export type MemoryOrigin = (typeof MEMORY_ORIGINS)[number];
export type MemoryScope = (typeof MEMORY_SCOPES)[number];
export type MemoryView = (typeof MEMORY_VIEWS)[number];
export type MemoryReviewReason = (typeof MEMORY_REVIEW_REASONS)[number];

/** From which day on a memory is to be checked, and from which it is old. */
export const MEMORY_FRESHNESS = Object.freeze({
  stable: { verify: null, stale: null },
  medium: { verify: 365, stale: null },
  volatile: { verify: 30, stale: 90 },
  'verify-on-use': { verify: 0, stale: null },
} as const);
export type MemoryFreshness = keyof typeof MEMORY_FRESHNESS;
/** The same by name alone, in the order of the form. */
export const DECAY_POLICIES = [
  'stable',
  'medium',
  'volatile',
  'verify-on-use',
] as const satisfies readonly MemoryFreshness[];

export const UNRECALLED_AFTER_DAYS = 90;
const DAY_MS = 86_400_000;

export interface MemoryAge {
  ageWarning: 'fresh' | 'verify' | 'stale';
  ageDays: number;
}

/** Takes dates as channels answer them, in epoch milliseconds, and as texts. */
export function memoryAge(
  updatedAt: number | string | null,
  createdAt: number | string,
  policy: string,
  now = Date.now(),
): MemoryAge {
  const since = new Date(updatedAt ?? createdAt).getTime();
  const ageDays = Math.max(0, Math.floor((now - since) / DAY_MS)) || 0;
  const rules = new Map<string, { verify: number | null; stale: number | null }>(
    Object.entries(MEMORY_FRESHNESS),
  );
  const { verify, stale } = rules.get(policy) ?? MEMORY_FRESHNESS.stable;
  if (stale !== null && ageDays >= stale) return { ageWarning: 'stale', ageDays };
  return { ageWarning: verify !== null && ageDays >= verify ? 'verify' : 'fresh', ageDays };
}

export const MEMORY_NAME = /^[a-z0-9][a-z0-9-]*$/;
export const MEMORY_NAME_MAX = 80;
export const MEMORY_DESCRIPTION_MAX = 300;
export const MEMORY_BODY_MAX = 20_000;
/** A memory names another one by "[[its-name]]". */
export const MEMORY_LINK_PATTERN = /\[\[([a-z0-9][a-z0-9-]*)\]\]/g;

export type MemorySegment = { kind: 'text'; value: string } | { kind: 'link'; name: string };

export function memoryLinkSegments(text: string): MemorySegment[] {
  const segments: MemorySegment[] = [];
  let at = 0;
  const tell = (value: string) => value !== '' && segments.push({ kind: 'text', value });
  for (const match of text.matchAll(MEMORY_LINK_PATTERN)) {
    tell(text.slice(at, match.index));
    segments.push({ kind: 'link', name: match[1] ?? '' });
    at = match.index + match[0].length;
  }
  tell(text.slice(at));
  return segments;
}

/** Each once, in the order in which they come. */
export const memoryLinkNames = (text: string): string[] => [
  ...new Set(Array.from(text.matchAll(MEMORY_LINK_PATTERN), ([, name = '']) => name)),
];

/** A pin holds for what the person wrote or adopted alone. */
export const pinIsSuspended = ({ pinned, origin }: { pinned: boolean; origin: string }): boolean =>
  pinned && origin !== 'person' && origin !== 'import';

/** Neither closed nor still a proposal. */
export const stillStands = (memory: {
  invalidAt?: number | null | undefined;
  state?: string | undefined;
}): boolean => (memory.invalidAt ?? null) === null && memory.state !== 'proposed';

export const memoryIfMatch = ({ version, closed }: { version: number; closed: boolean }): string =>
  `"${version}${closed ? '-closed' : ''}"`;

const memberOf =
  <Value extends string>(values: readonly Value[]) =>
  (value: string | null | undefined): Value | null =>
    values.find((one) => one === value) ?? null;

export const memoryKindOf = memberOf(MEMORY_KINDS);
export const memoryViewOf = memberOf(MEMORY_VIEWS);
export const memoryScopeOf = memberOf(MEMORY_SCOPES);
export const reviewReasonOf = (value: string | null | undefined): MemoryReviewReason =>
  memberOf(MEMORY_REVIEW_REASONS)(value) ?? 'stale';
