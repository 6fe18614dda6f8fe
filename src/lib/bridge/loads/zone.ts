import { page } from '$app/state';
import { resolveZone } from '#lib/core/dates/zones.ts';

let readProfileZone: () => string | null = () => null;

/** The settings hand in here where the person's own time zone is kept. */
export function setProfileZone(read: () => string | null): void {
  readProfileZone = read;
}

/** The time zone for a page load: the one that the layout gives, else the person's, else the device's. */
export function loadZone(zone?: string | null): string {
  return zone ?? resolveZone(readProfileZone());
}

/** The time zone of the page that is shown at the moment of the call. */
export function pageZone(): string {
  const zone: unknown = page.data['zone'];
  return loadZone(typeof zone === 'string' ? zone : null);
}
