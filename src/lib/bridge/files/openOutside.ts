import { artifactHref } from '#lib/core/routes/library.ts';
import { fillAddress } from '../channels/address.ts';
import { deviceAdapter, type Opened } from '../device/deviceAdapter.ts';
import { getCloudSession } from '../live/cloudSession.svelte.ts';
import { ARTIFACT_LOCATOR_PREFIX, splitArtifactLocator } from '../wire/artifactAddresses.ts';
import { bareArtifactId } from '../wire/identifiers.ts';
import { parseArtifactLocator } from './artifactLocator.ts';

/** On a host whose system opens files, one that it cannot open is `notOpenable`. */
export type OpenAnswer = Opened & { notOpenable?: boolean };

/** Opens an artefact, or a file of one, outside of this page. */
export async function openOutside({ path = '' }: { path?: string }): Promise<OpenAnswer> {
  const base = getCloudSession().baseUrl || location.origin;
  const artifact = splitArtifactLocator(path);
  if (artifact?.relPath === null) {
    const page = artifactHref(bareArtifactId(artifact.artifactId));
    return deviceAdapter.openExternal(new URL(page, base).href);
  }
  const found = parseArtifactLocator(path);
  if (found.ok) {
    const { artifactId, relPath } = found;
    const place = '/v1/library-artifacts/:artifactId/asset/:path{.+}';
    const address = fillAddress(place, { artifactId, path: relPath });
    return deviceAdapter.openExternal(new URL(address, base).href);
  }
  const wanted = `a \`${ARTIFACT_LOCATOR_PREFIX}\` locator`;
  return { ok: false, error: `file:open on the web expects ${wanted} — got "${found.error}"` };
}
