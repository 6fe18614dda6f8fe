import * as v from 'valibot';

/** A number that may arrive as text, as paging parameters do. */
export const coercedNumber = (message = 'a number is expected') =>
  v.pipe(v.union([v.number(), v.string()], message), v.transform(Number), v.number(message));

/** A date that may arrive as text or as epoch milliseconds. */
export const coercedDate = (message = 'a date is expected') =>
  v.pipe(
    v.union([v.date(), v.string(), v.number()], message),
    v.transform((value) => new Date(value)),
    v.date(message),
  );

export const httpsUrlSchema = v.pipe(
  v.string(),
  v.maxLength(2048),
  v.url(),
  v.regex(/^https:/i, 'an https address is expected'),
);
