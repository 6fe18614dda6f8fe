import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depProgramSession } from '#lib/core/loadKeys.ts';
import type { Group, GroupPerson } from '#lib/groups/channels.ts';
import { listGroups } from '#lib/groups/groupsPaging.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { ProgramSession, ProgramVersion, RosterEntry } from './records.ts';

export interface SessionPageData {
  id: string;
  session: ProgramSession | null;
  roster: RosterEntry[];
  versions: ProgramVersion[];
  /** The person's groups; null when they could not be read, and the page stands without. */
  teams: Group[] | null;
  /** The first of those who share a group with the person, to choose from before anything is typed. */
  colleagues: GroupPerson[] | null;
  failure: BridgeError | null;
}

export async function loadSessionPage(
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
  id: string,
): Promise<SessionPageData> {
  depends(depProgramSession(id));
  await bridgeReady;
  const none = { id, session: null, roster: [], versions: [], teams: null, colleagues: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...none, failure: null };

  const [session, roster, teams, colleagues] = await Promise.all([
    settleChannel(bridge.invoke('programSessions:get', { sessionId: id })),
    settleChannel(bridge.invoke('programSessions:roster', { sessionId: id })),
    settleChannel(listGroups(bridge)),
    settleChannel(bridge.invoke('colleagues:read', {})),
  ]);
  if (session.failure) {
    raiseLoadFailure('session', session.failure, {}, { absentOn: ['not_found'] });
    return { ...none, failure: session.failure };
  }
  const { programId } = session.data;
  const versions = await settleChannel(bridge.invoke('programs:versions', { programId }));
  return {
    id,
    session: session.data,
    roster: roster.data ?? [],
    versions: versions.data ?? [],
    teams: teams.data?.groups ?? null,
    colleagues: colleagues.data,
    failure: roster.failure,
  };
}
