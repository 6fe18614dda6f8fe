/** A line of a summary. It stands on the ground of the lesson, so its colours are those of the text around it. */
export const SUMMARY_ENTRY =
  'flex min-h-11 w-full items-baseline gap-3 rounded-md py-2.5 text-start text-ui focus-ring hover:underline';
