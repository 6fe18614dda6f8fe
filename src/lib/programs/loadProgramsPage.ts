import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_PROGRAMS } from '#lib/core/loadKeys.ts';
import type { FollowShare, Program, ProgramSession } from './records.ts';

export interface ProgramsPageData {
  tab: 'programs' | 'sessions';
  programs: Program[];
  sessions: ProgramSession[];
  /** Those whose progress the person may see; the page stands without. */
  follows: FollowShare[];
  failure: BridgeError | null;
}

export async function loadProgramsPage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<ProgramsPageData> {
  depends(DEP_PROGRAMS);
  const tab = url.searchParams.get('tab') === 'sessions' ? 'sessions' : 'programs';
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { tab, programs: [], sessions: [], follows: [], failure: null };
  const [programs, sessions, follows] = await Promise.all([
    settleChannel(bridge.invoke('programs:list', {})),
    settleChannel(bridge.invoke('programSessions:list', {})),
    settleChannel(bridge.invoke('programFollow:list', {})),
  ]);
  return {
    tab,
    programs: programs.data?.programs ?? [],
    sessions: sessions.data ?? [],
    follows: follows.data ?? [],
    failure: programs.failure ?? sessions.failure,
  };
}
