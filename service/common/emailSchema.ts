import * as v from 'valibot';

/** What browsers accept too, on a host that has a domain. */
export const emailSchema = v.pipe(
  v.string(),
  v.trim(),
  v.maxLength(254),
  v.rfcEmail(),
  v.regex(/@.+\../),
);
