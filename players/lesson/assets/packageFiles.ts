import { packageFileBytes } from '@dovrane/engines/fonts/packageFiles.ts';
import { sniffMediaType } from './sniffMediaType.ts';

const made = new Map<string, string>();

/**
 * The address of a file that the page of a single-file export carries within itself; null when it has no such file. Browsers
 * refuse data that is called something else than it is, so what nobody recognises gets an address without a type.
 */
export function packageFileAddress(path: string): string | null {
  const known = made.get(path);
  if (known !== undefined) return known;
  const address = packageFileDataUrl(path);
  if (!address?.startsWith(`data:${UNKNOWN}`)) return address;
  const bytes = packageFileBytes(path);
  if (!bytes) return null;
  const unnamed = URL.createObjectURL(new Blob([bytes]));
  made.set(path, unnamed);
  return unnamed;
}

const UNKNOWN = 'application/octet-stream';

export function packageFileDataUrl(path: string): string | null {
  const bytes = packageFileBytes(path);
  return bytes && dataUrlOf(bytes);
}

export function dataUrlOf(bytes: Uint8Array): string {
  let letters = '';
  // So many fit into one call.
  for (let at = 0; at < bytes.length; at += 0x8000)
    letters += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return `data:${sniffMediaType(bytes) ?? UNKNOWN};base64,${btoa(letters)}`;
}
