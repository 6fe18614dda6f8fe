import * as v from 'valibot';

/** The path of a file as agents write it: also "/notes.md" and "./notes.md". */
export const filePath = v.pipe(
  v.string(),
  v.transform((path) => path.trim().replace(/^(\.?\/)+/, '')),
);
