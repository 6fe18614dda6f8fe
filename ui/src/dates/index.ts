export { dayOrTime, recentAgo, shortAgo, timeAgo } from './ago.ts';
export { BYTE_SCALE, byteScaleOf, formatByteSize, formatCount } from './counts.ts';
export type { ByteRung } from './counts.ts';
export { fullDate, shortDate } from './dates.ts';
export { withFirstOfMonth } from './namedDay.ts';
export { default as TimeAgo } from './TimeAgo.svelte';
