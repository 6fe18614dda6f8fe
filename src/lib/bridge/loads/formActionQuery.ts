/**
 * The query that calls a form action of the page at an address. Keys in `bareKeys` are written
 * without "=" when their value is empty, as the page's own links write them.
 */
export function formActionQuery(
  address: string | URL,
  action: string,
  bareKeys: readonly string[] = [],
): string {
  const kept = [...new URL(address).searchParams]
    // The action of an earlier call.
    .filter(([key]) => !key.startsWith('/'))
    .map(([key, value]) => {
      const member = new URLSearchParams([[key, value]]).toString();
      return value === '' && bareKeys.includes(key) ? member.slice(0, -1) : member;
    });
  return `?${[...kept, `/${action}`].join('&')}`;
}
