import { toast } from '@dovrane/ui';
import { open } from '#lib/area/open.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { keptPlaces, moveLeftWork } from '#lib/bridge/saving/keptWork.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ArtifactRecord } from './records.ts';

/**
 * For somebody who may no longer write in an artefact. What this device has kept of their words goes on in a copy of
 * their own, where it comes back as it would have here.
 */
export async function goOnInCopy({ artifactId, title }: ArtifactRecord): Promise<void> {
  const bare = bareArtifactId(artifactId);
  const places = (await keptPlaces()).filter(({ thing }) => bareArtifactId(thing) === bare);
  let copy: Promise<string> | undefined;
  let isMoved = false;
  try {
    for (const place of places) {
      const moved = await moveLeftWork(place, async () => {
        const id = bareArtifactId(await (copy ??= makeCopy(artifactId, title)));
        const { thing, file = '' } = place;
        // Some name the file together with its artefact.
        return { thing: thing.replace(bare, id), file: file.replace(bare, id) };
      });
      isMoved ||= moved;
    }
  } catch (error) {
    // They stay on the device, and the next visit tries again.
    console.warn('[kept] no copy could be made:', error);
  }
  if (!copy || !isMoved) return;
  await open({ kind: 'artifact', id: await copy });
  toast(translate('kept.ownCopy', { title }));
}

async function makeCopy(artifactId: string, title: string): Promise<string> {
  const wish = { artifactId, targetProjectId: null };
  const answer = await getBridge().invoke('artifact:duplicateToScope', wish);
  if (!answer.ok) throw new Error(answer.error);
  const { id } = answer;
  const named = { artifactId: id, title: translate('kept.ownTitle', { title }) };
  await getBridge()
    .invoke('artifact:rename', named)
    .catch((error: unknown) => console.warn('[kept] the copy has the same name:', error));
  return id;
}
