import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { ManifestFile } from '#lib/artifacts/records.ts';

/** The picture that an artefact is, while nobody has drawn on it. */
export const primaryImageOf = (
  files: readonly Pick<ManifestFile, 'relPath' | 'mimeType'>[],
): string | undefined =>
  files.find(({ relPath, mimeType }) => mimeType?.startsWith('image/') && relPath !== CANVAS_JSON)
    ?.relPath;

const latin = new TextDecoder('latin1');
const SIGNS = {
  'image/png': [137, 80, 78, 71, 13, 10, 26, 10],
  'image/jpeg': [255, 216, 255],
};

/** What a picture is by its first bytes; nothing for others, such as WebP. */
export function sniffImageType(bytes: Uint8Array): string | undefined {
  const found = Object.entries(SIGNS).find(([, signs]) =>
    signs.every((sign, at) => bytes[at] === sign),
  );
  if (found) return found[0];
  if (latin.decode(bytes.subarray(0, 4)) === 'GIF8') return 'image/gif';
  // The decoder takes a byte-order mark away.
  const text = new TextDecoder().decode(bytes.subarray(0, 256)).trimStart();
  return text.startsWith('<?xml') || text.startsWith('<svg') ? 'image/svg+xml' : undefined;
}

/** Where the first bytes say nothing, the name of the file does. */
export const imageTypeOf = (bytes: Uint8Array, path: string): string =>
  sniffImageType(bytes) ?? (/\.(\w+)$/.exec(path)?.[1] === 'webp' ? 'image/webp' : 'image/png');
