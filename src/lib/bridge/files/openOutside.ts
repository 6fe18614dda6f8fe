import { fillAddress } from '../channels/address.ts';
import { deviceAdapter, type Opened } from '../device/deviceAdapter.ts';
import { getCloudSession } from '../live/cloudSession.svelte.ts';
import { ARTIFACT_LOCATOR_PREFIX } from '../wire/artifactAddresses.ts';
import { parseArtifactLocator } from './artifactLocator.ts';

/** On a host whose system opens files, one that it cannot open is `notOpenable`. */
export type OpenAnswer = Opened & { notOpenable?: boolean };

/** Opens a file of an artefact outside of this page. */
export async function openOutside({ path = '' }: { path?: string }): Promise<OpenAnswer> {
  const found = parseArtifactLocator(path);
  if (found.ok) {
    const { artifactId, relPath } = found;
    const place = '/v1/library-artifacts/:artifactId/asset/:path{.+}';
    const address = fillAddress(place, { artifactId, path: relPath });
    const base = getCloudSession().baseUrl || location.origin;
    return deviceAdapter.openExternal(new URL(address, base).href);
  }
  if (found.reason === 'no_rel_path') return { ok: false, error: found.error };
  const wanted = `a \`${ARTIFACT_LOCATOR_PREFIX}\` locator`;
  return { ok: false, error: `file:open on the web expects ${wanted} — got "${found.error}"` };
}
