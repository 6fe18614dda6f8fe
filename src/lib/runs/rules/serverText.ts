/** Stands before what the service wrote for the person word by word. */
const AS_WRITTEN = 'message: ';

/** A text of the service that is meant to be shown as it is, without the mark that says so. */
export function writtenText(text: string): string | undefined {
  return text.startsWith(AS_WRITTEN) ? text.slice(AS_WRITTEN.length) : undefined;
}

/** Any other text of the service, on one line and without Markdown's marks. */
export function cleanText(text: string): string {
  return text.replace(/[`*]+/g, '').replace(/\s+/g, ' ').trim();
}
