import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { ProgramSession, SessionAggregate } from './records.ts';

export interface SessionInsightsData {
  id: string;
  session: ProgramSession | null;
  aggregate: SessionAggregate | null;
  /** Of the version that the figures are about: it knows how its steps and decks are called. */
  spec: ProgramSpec | null;
  failure: BridgeError | null;
}

export async function loadSessionInsights(
  { fetch }: Pick<LoadEvent, 'fetch'>,
  id: string,
): Promise<SessionInsightsData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, session: null, aggregate: null, spec: null, failure: null };
  const [session, aggregate] = await Promise.all([
    settleChannel(bridge.invoke('programSessions:get', { sessionId: id })),
    settleChannel(bridge.invoke('programSessions:aggregate', { sessionId: id })),
  ]);
  if (session.failure)
    raiseLoadFailure('session', session.failure, {}, { absentOn: ['not_found'] });
  return {
    id,
    session: session.data,
    aggregate: aggregate.data,
    spec: session.data && (await specOf(bridge, session.data, aggregate.data?.versionNumber)),
    failure: aggregate.failure ?? session.failure,
  };
}

async function specOf(
  bridge: RouteBridge,
  { programId, version }: ProgramSession,
  number: number | undefined,
): Promise<ProgramSpec | null> {
  const versions = await settleChannel(bridge.invoke('programs:versions', { programId }));
  const { id: versionId } = versions.data?.find((one) => one.number === number) ?? version;
  const { data } = await settleChannel(bridge.invoke('programVersions:get', { versionId }));
  return data?.spec ?? null;
}
