import type { Area } from '../area/area.ts';
import { revisionMigrations } from './tables.ts';

/** Cards that people revise with, and when they come back. */
export const revisionArea: Area = {
  migrations: [revisionMigrations],
};
