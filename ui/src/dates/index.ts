export { dayOrTime, recentAgo, shortAgo, timeAgo, withFirstOfMonth } from './ago.ts';
export { BYTE_SCALE, byteScaleOf, formatByteSize, formatCount } from './counts.ts';
export type { ByteRung } from './counts.ts';
export { fullDate, shortDate } from './dates.ts';
export { default as TimeAgo } from './TimeAgo.svelte';
