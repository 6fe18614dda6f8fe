/** An ETag as `If-Match` takes it. */
export function quoteEtag(etag: string): string {
  return `"${etag}"`;
}
