// The pattern sees a surrogate only where it has no partner.
const UNFIT = /[[\p{Cc}--[\t\n\v\u007F-\u009F]]\uFFFE\uFFFF\p{Surrogate}]/gv;

/** Text from elsewhere, as a document can hold it: lines end with "\n", and no letter breaks a file. */
export const normalizePastedText = (text: string): string =>
  text.replaceAll(/\r\n?|[\u2028\u2029]/g, '\n').replaceAll(UNFIT, '');
