import type { FLOW_META_KEYS } from '@dovrane/engines/lessons/flow/metaKeys.ts';

type Key = (typeof FLOW_META_KEYS)[number] | 'locale' | 'navMode' | 'coverToc' | 'scrollSnap';

/** What a lesson says of itself beside its text; "1" is yes. */
export type LessonMeta = Readonly<Partial<Record<Key, string>>>;

/** Gets all of it, and what was changed alone: others may be changing the rest. */
export type OnMeta = (meta: LessonMeta, changed: LessonMeta) => void;
