import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';

/**
 * Tells that the person has an artefact before them, for their recent files. Its data alone says nothing: links load
 * that as soon as a pointer rests on them.
 */
export async function tellOpened(artifactId: string): Promise<void> {
  if (!hasBridge() || !isChannelAvailable('artifact:opened')) return;
  try {
    await getBridge().invoke('artifact:opened', { artifactId });
  } catch {
    // It only lacks among the recent files.
  }
}
