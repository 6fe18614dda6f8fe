import { hostOf } from './hosts.ts';

/** The letter or digit that stands for a site without a picture. */
export function siteInitial(title: string): string {
  return (/[\p{L}\p{N}]/u.exec(title)?.[0] ?? '?').toUpperCase();
}

/** That of an address; a language or region in front of the name, as in "fr.example.org", is no name. */
export function hostInitial(address: string): string {
  const [first = '', second = '', ...others] = hostOf(address).split('.');
  return siteInitial(others.length > 0 && first.length <= 2 ? second : first);
}
