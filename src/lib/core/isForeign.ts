/** Whether an address leads to another host, which would learn who looks at what is there. */
export function isForeign(address: string): boolean {
  const url = URL.parse(address, location.href);
  return url !== null && /^https?:$/.test(url.protocol) && url.origin !== location.origin;
}
