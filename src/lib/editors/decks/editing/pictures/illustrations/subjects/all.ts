import type { Subject } from '../subject.ts';
import { fields } from './fields.ts';
import { people } from './people.ts';
import { progress } from './progress.ts';
import { school } from './school.ts';
import { thinking } from './thinking.ts';
import { work } from './work.ts';
import { world } from './world.ts';

/** In the order in which people find them; each file is named after its key. */
export const SUBJECTS: Readonly<Record<string, Subject>> = {
  ...people,
  ...thinking,
  ...progress,
  ...school,
  ...work,
  ...world,
  ...fields,
};
