import { error } from '@sveltejs/kit';
import { EDITOR_KINDS, findArtifactViews } from '#lib/area/artifactViews.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { raiseLoadFailure, raiseWithStatus } from '#lib/loading/pageError.ts';
import { artifacts } from './area.ts';
import type { HandOff } from './channels.ts';

interface Asked {
  /** The first part of the address is that of an editor, or of nothing. */
  params: { editor: string; id: string };
  fetch: typeof globalThis.fetch;
}

/** The load of a page that only leads on to an artefact. The service alone says where it leads. */
export async function loadHandOff({ params: { editor, id }, fetch }: Asked): Promise<HandOff> {
  await Promise.all([bridgeReady, findArtifactViews()]);
  const editors = [...EDITOR_KINDS.values()];
  if (!editors.some(({ path }) => path === `/${editor}`)) error(404, 'unknown route');
  const handOff = loadBridge(fetch)?.invoke('artifact:handOff', { artifactId: id });
  const [found] = await Promise.all([
    handOff?.catch((failure: unknown) => raiseLoadFailure('artifact', failure)),
    bringTexts(artifacts.texts),
  ]);
  return found ?? raiseWithStatus('artifact', 503, 'hand_off_unavailable');
}
