import { PACKAGE_MANIFEST } from '@dovrane/engines/office/openDvPackage.ts';
import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { libraryAssetUrl, splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { translate } from '#lib/core/translate.svelte.ts';

export type OpenedPackage =
  { ok: true; sessionId: string; manifest: unknown; entry: unknown } | { ok: false; error: string };

/** Opens a package that the library keeps as an artefact, whose files are those of the package. */
async function openPackage(
  { path = '', version }: { path?: string; version?: number | null },
  { client }: PageTools,
): Promise<OpenedPackage> {
  const found = splitArtifactLocator(path);
  if (!found) {
    const given = path || '(empty)';
    const error = `dvp:open on the web expects a \`artifact://\` locator — got "${given}"`;
    return { ok: false, error };
  }
  const { artifactId } = found;
  const read = async (name: string, unreadable: string) => {
    const { err, res } = await client.getBlob(libraryAssetUrl(artifactId, name, version));
    if (err) return { ok: false, error: toBridgeError(err).message } as const;
    try {
      const value: unknown = JSON.parse(await res.blob.text());
      return { ok: true, value } as const;
    } catch {
      return { ok: false, error: unreadable } as const;
    }
  };

  const manifest = await read(PACKAGE_MANIFEST, translate('bridge.manifestUnreadable'));
  if (!manifest.ok) return { ok: false, error: manifest.error };
  const name: unknown = Object(manifest.value).entry;
  // It is somebody else's file that names it, and ".." would read another artefact.
  if (!isSafeRelativePath(name)) {
    return { ok: false, error: translate('bridge.manifestNamesNoEntry') };
  }
  const entry = await read(name, `${name} illisible`);
  if (!entry.ok) return { ok: false, error: entry.error };
  const sessionId = `artifact://${artifactId}`;
  return { ok: true, sessionId, manifest: manifest.value, entry: entry.value };
}

export const packageHandlers = { 'dvp:open': pageChannel(openPackage) };
