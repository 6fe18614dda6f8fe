import type { LoadEvent } from '@sveltejs/kit';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_PROGRAMS } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import { settleLoad, valueOr } from '#lib/loading/settledLoad.ts';
import type { Deck } from '#lib/revision/records.ts';
import type { Program, ProgramSession, ProgramVersion } from './records.ts';

const MOST_ARTIFACTS = 200;

export interface ProgramEditorData {
  id: string;
  program: Program | null;
  versions: ProgramVersion[];
  sessions: ProgramSession[];
  /** The person's own, or null when they could not be read. */
  decks: Deck[] | null;
  artifacts: ArtifactRecord[] | null;
  /** Why the programme could not be read. */
  failure: string | null;
}

export async function loadProgramEditor(
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
  id: string,
): Promise<ProgramEditorData> {
  depends(DEP_PROGRAMS);
  await bridgeReady;
  const none = { program: null, versions: [], sessions: [], decks: null, artifacts: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, ...none, failure: null };
  const asked = { programId: id };
  const others = Promise.all([
    settleLoad(bridge.invoke('programs:versions', asked)),
    settleLoad(bridge.invoke('programSessions:list', asked)),
    settleLoad(bridge.invoke('decks:list', {})),
    settleLoad(bridge.invoke('artifact:list', { limit: MOST_ARTIFACTS })),
  ]);
  try {
    const program = await bridge.invoke('programs:get', asked);
    const [versions, sessions, decks, artifacts] = await others;
    return {
      id,
      program,
      versions: valueOr(versions, []),
      sessions: valueOr(sessions, []),
      decks: valueOr(decks, null)?.filter(({ mine }) => mine) ?? null,
      artifacts: valueOr(artifacts, null)?.rows ?? null,
      failure: null,
    };
  } catch (failure) {
    raiseLoadFailure('program', failure, {}, { absentOn: ['not_found'] });
    return { id, ...none, failure: loadErrorText(failure) };
  }
}
