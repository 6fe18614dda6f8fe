import * as v from 'valibot';
import { settingsOf } from './settingsOf.ts';

/** Whether the agents of a person remember at all. */
export const memorySettings = settingsOf(
  'memory',
  v.object({ enabled: v.optional(v.boolean(), true) }),
);
