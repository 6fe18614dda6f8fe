/** The host of an absolute address, with its port; empty for any other text. */
export function urlHost(address: string): string {
  return URL.canParse(address) ? new URL(address).host : '';
}
