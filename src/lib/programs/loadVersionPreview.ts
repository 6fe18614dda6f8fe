import { isProgramStart } from '@dovrane/engines/goals/programStart.ts';
import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { settleChannel } from '#lib/bridge/failures/settleChannel.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { Program, ProgramVersion, VersionPreview } from './records.ts';

export interface VersionPreviewData {
  id: string;
  /** The day on which somebody begins. */
  start: string;
  versionId: string | null;
  program: Program | null;
  versions: ProgramVersion[];
  preview: VersionPreview | null;
  failure: BridgeError | null;
}

export async function loadVersionPreview(
  { url, fetch, parent }: Pick<LoadEvent, 'url' | 'fetch' | 'parent'>,
  id: string,
): Promise<VersionPreviewData> {
  await bridgeReady;
  const asked = url.searchParams.get('start') ?? '';
  const start = isProgramStart(asked) ? asked : await today(parent);
  const none = { id, start, versionId: null, program: null, versions: [], preview: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...none, failure: null };

  const [program, known] = await Promise.all([
    settleChannel(bridge.invoke('programs:get', { programId: id })),
    settleChannel(bridge.invoke('programs:versions', { programId: id })),
  ]);
  if (program.failure) {
    raiseLoadFailure('program', program.failure, {}, { absentOn: ['not_found'] });
    return { ...none, failure: program.failure };
  }
  const versions = known.data ?? [];
  const { draft, published } = program.data;
  const wanted = url.searchParams.get('version');
  const shown = versions.find((version) => version.id === wanted) ?? draft ?? published;
  const found = { ...none, program: program.data, versions };
  if (!shown) return { ...found, failure: null };

  const versionId = shown.id;
  const { data: preview, failure } = await settleChannel(
    bridge.invoke('programVersions:preview', { versionId, start }),
  );
  return { ...found, versionId, preview, failure };
}

async function today(parent: LoadEvent['parent']): Promise<string> {
  const { zone }: { zone?: unknown } = await parent();
  return calendarDayOf(Date.now(), loadZone(typeof zone === 'string' ? zone : null));
}
