import type { Area } from '#lib/area/area.ts';

/** What several people and agents write together, and what they say about it. */
export const collab: Area = {};
