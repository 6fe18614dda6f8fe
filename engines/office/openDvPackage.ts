import * as v from 'valibot';
import { checkDocxArchive } from './archiveGuard.ts';
import { UnreadableFile } from './unreadableFile.ts';
import { openZip, readEntry } from './zip.ts';

/** What the packages of our own formats have in common: one file says what they are, and which file is read first. */
export const PACKAGE_MANIFEST = 'dovrane-manifest.json';

const manifestSchema = v.object({
  /** "dvp" for presentations. */
  kind: v.string(),
  title: v.fallback(v.string(), ''),
  entry: v.string(),
});

export interface DvPackage {
  manifest: v.InferOutput<typeof manifestSchema>;
  /** The file that the manifest names. */
  entry: Uint8Array;
  /** All other files. */
  assetPaths: string[];
  readAsset(path: string): Uint8Array | undefined;
}

/** Opens a package. Throws `UnreadableFile` for what is none. */
export function openDvPackage(bytes: Uint8Array): DvPackage {
  const files = new Map(openZip(bytes).map((file) => [file.name, file]));
  if (!checkDocxArchive(bytes).ok) throw new UnreadableFile('damaged', 'it unpacks to too much');
  const read = (path: string) => {
    const file = files.get(path);
    return file && readEntry(file);
  };
  const found = v.safeParse(manifestSchema, jsonIn(read(PACKAGE_MANIFEST)));
  if (!found.success) throw new UnreadableFile('incomplete', 'no manifest');
  const manifest = found.output;
  const entry = read(manifest.entry);
  if (!entry) throw new UnreadableFile('incomplete', `no ${manifest.entry}`);
  const assetPaths = [...files.keys()].filter(
    (path) => path !== PACKAGE_MANIFEST && path !== manifest.entry,
  );
  return { manifest, entry, assetPaths, readAsset: read };
}

function jsonIn(bytes: Uint8Array | undefined): unknown {
  try {
    return JSON.parse(new TextDecoder().decode(bytes));
  } catch {
    return undefined;
  }
}
