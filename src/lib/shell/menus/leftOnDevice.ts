import { basenameOf } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { waitForPendingWrites, writeUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { keptPlaces, type WorkPlace } from '#lib/bridge/saving/keptWork.ts';
import { within } from '#lib/core/within.ts';

const PATIENCE_MS = 3000;

/** Saves what can be saved now. Answers the names of what then is on this device alone. */
export async function leftOnDevice(): Promise<readonly string[]> {
  writeUnsaved();
  await within(PATIENCE_MS, waitForPendingWrites());
  const names = await Promise.all((await keptPlaces()).map(nameOf));
  return [...new Set(names)].filter((name) => name !== '');
}

async function nameOf({ thing, file }: WorkPlace): Promise<string> {
  if (file) return basenameOf(file);
  try {
    return (await getBridge().invoke('artifact:get', { artifactId: thing })).title;
  } catch {
    // Nobody can be asked; that something is lost is said all the same.
    return '';
  }
}
