/** Files that a page of a single-file export carries within itself, by their path in the package. */

declare global {
  var __DV_PACKAGE_FILES__: Readonly<Record<string, unknown>> | undefined;
}

const decoded = new Map<string, Uint8Array<ArrayBuffer>>();

export function packageFileBytes(path: string): Uint8Array<ArrayBuffer> | null {
  const name = path.replace(/^\.\//, '');
  const known = decoded.get(name);
  if (known) return known;
  const files = globalThis.__DV_PACKAGE_FILES__ ?? {};
  const packed = Object.hasOwn(files, name) ? files[name] : undefined;
  if (typeof packed !== 'string') return null;
  const bytes = Uint8Array.from(atob(packed), (letter) => letter.charCodeAt(0));
  decoded.set(name, bytes);
  return bytes;
}

/** Fetches as usual what the page does not carry. */
export async function fetchPackageFile(address: string, options?: RequestInit): Promise<Response> {
  const bytes = packageFileBytes(address);
  return bytes ? new Response(bytes) : fetch(address, options);
}
