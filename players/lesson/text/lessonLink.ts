import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

/** The one check of addresses that lessons lead to: null for one that could run something. */
export const lessonLink = (address: string): string | null => safeAddress(address, { phone: true });

/** Links within the lesson stay there, all others open apart. */
export const linkPlace = (address: string) =>
  address.startsWith('#') ? {} : ({ target: '_blank', rel: 'noopener noreferrer' } as const);
