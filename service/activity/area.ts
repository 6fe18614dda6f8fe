import type { Area } from '../area/area.ts';
import { fileItem } from './items.ts';
import { activityMigrations } from './tables.ts';

/** What agents and automations leave for a person, in one inbox. */
export const activityArea: Area = {
  migrations: [activityMigrations],
  tells: ['activity.changed'],
  onNotice: fileItem,
};
