import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_UNREAL_LICENCE, depUnreal } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';
import type { SettledLoad } from '#lib/loading/settledLoad.ts';
import { artifacts } from './area.ts';
import type { StreamedSession } from './channels.ts';

export interface RemoteSessionData {
  /** Null on the panel that has no session, and where there are none; one that is gone has no value. */
  session: SettledLoad<StreamedSession | null> | null;
}

/** The segment of the address that stands for a panel without a session. */
const NO_SESSION = 'licence';

/** A streamed 3D scene beside a conversation. */
export async function loadRemoteSessionPage(
  sessionId: string,
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
): Promise<RemoteSessionData> {
  const isNone = sessionId === NO_SESSION;
  depends(isNone ? DEP_UNREAL_LICENCE : depUnreal(sessionId));
  await Promise.all([bridgeReady, bringTexts(artifacts.texts)]);
  if (isNone) return { session: null };
  const read = (bridge: NonNullable<ReturnType<typeof loadBridge>>) =>
    bridge.invoke('unreal:session', { sessionId });
  return { session: await readIfServed(loadBridge(fetch), 'unreal:session', read) };
}
