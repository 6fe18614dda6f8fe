import { FLOW_META_KEYS } from '@dovrane/engines/lessons/flow/metaKeys.ts';
import { flagIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { LessonMeta } from './lessonMeta.ts';

/** How it is read stands in a record of its own within a lesson. */
const READING = ['navMode', 'scrollSnap', 'coverToc'] as const;

export function metaOfLesson(lesson: Stored): LessonMeta {
  const reading = recordIn(lesson['meta']);
  const own = FLOW_META_KEYS.map((key) => [key, textOf(lesson[key])]);
  return {
    ...Object.fromEntries(own),
    locale: textIn(lesson['locale']),
    navMode: textIn(reading['navMode']),
    scrollSnap: textIn(reading['scrollSnap']),
    coverToc: flagIn(reading['coverToc']) ? '1' : '',
  };
}

const textOf = (value: unknown) => (value === true ? '1' : textIn(value));

/** The same as fields of the lesson; what is empty goes. */
export function fieldsOfMeta(changed: LessonMeta, lesson: Stored): Stored {
  const isReading = (key: string) => READING.some((one) => one === key);
  const entries = Object.entries(changed).map(([key, value]) => [key, value || null] as const);
  const reading = entries.filter(([key]) => isReading(key));
  const own = Object.fromEntries(entries.filter(([key]) => !isReading(key)));
  if (reading.length === 0) return own;
  const meta = { ...recordIn(lesson['meta']), ...Object.fromEntries(reading) };
  const kept = Object.entries(meta).filter(([, value]) => value !== null);
  return { ...own, meta: Object.fromEntries(kept) };
}
