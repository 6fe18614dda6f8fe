/** A host as people know it. */
export function hostName(host: string): string {
  return host.replace(/^www\./, '');
}
