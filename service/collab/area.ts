import type { Area } from '../area/area.ts';

/** What several people and agents write together: its contents, its rooms, and what is said about it. */
export const collabArea: Area = {};
