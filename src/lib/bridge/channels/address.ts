import { BridgeError } from '../failures/bridgeError.ts';

/**
 * Writes one segment of an address. Every path goes through here, so none can climb out of the
 * address that it stands in.
 */
function encodeSegment(segment: string): string {
  if (segment === '' || segment === '.' || segment === '..') {
    throw pathRefused(`"${segment}" cannot stand in an address`);
  }
  return encodeURIComponent(segment);
}

/** Encodes a path of several segments: `images/a b.png` gives `images/a%20b.png`. */
export function encodePathSegments(path: string): string {
  return path.split('/').map(encodeSegment).join('/');
}

/**
 * Fills a pattern with members of a record. `:name` takes one segment, `:name{.+}` a path of
 * several; the service's router reads the same patterns.
 */
export function fillAddress(pattern: string, members: Record<string, unknown>): string {
  return pattern.replace(/:(\w+)(\{\.\+\})?/g, (_, name: string, several?: string) => {
    const value = members[name];
    const text = typeof value === 'number' ? String(value) : value;
    if (typeof text !== 'string') throw pathRefused(`The address lacks "${name}"`);
    return several ? encodePathSegments(text) : encodeSegment(text);
  });
}

function pathRefused(message: string): BridgeError {
  return new BridgeError({ kind: 'validation', message, details: { reason: 'path_refused' } });
}
