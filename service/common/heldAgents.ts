/** What agents that work at a human pace do not go on with: to write, or whatever comes next. */
export const HELD = ['nothing', 'writing', 'everything'] as const;
export type Held = (typeof HELD)[number];
