import { hostName } from './hostName.ts';
import { shortened } from './shortened.ts';

const LONGEST = 60;

/** An address as short as it still leads there: "example.org/tides". */
export function shortAddress(address: string): string {
  const url = URL.parse(address);
  const text = url ? hostName(url.host) + url.pathname.replace(/\/$/, '') : address;
  return shortened(text, LONGEST);
}
