import { invalidate } from '$app/navigation';
import { download } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import { marginActs } from '#lib/artifacts/marginActs.ts';
import type { StageChrome, StageHost } from '#lib/artifacts/stage.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { withDownloadFlag } from '#lib/bridge/wire/artifactAddresses.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { saveWithComments } from '../saveWithComments.ts';
import { sheetStageT } from '../sheetWords.ts';
import type { SheetSession } from './sheetSession.svelte.ts';

interface Shown {
  host: StageHost;
  session: SheetSession | null;
  mayWrite: boolean;
  anchors: AnchorResolver;
  step: (take: 'undo' | 'redo') => void;
}

/** What stands in the bar above a workbook. */
export function sheetChrome({ host, session, mayWrite, anchors, step }: Shown): StageChrome {
  const viewer = {
    title: host.title,
    readOnly: !mayWrite,
    middle: formulaState(host.locale, session),
    self: { id: 'self', name: host.identity.name, color: host.identity.color } as const,
    peers: [],
    acts: marginActs(host),
    primary: session && {
      label: translate('common.download'),
      icon: download,
      onclick: () => void save(host, session, mayWrite),
    },
    anchors,
    unreadable: [],
  };
  if (!session || !mayWrite) return viewer;
  const { steps, status, saveNow } = session;
  return {
    ...viewer,
    saveStatus: { state: status, retry: () => void saveNow() },
    // What others write arrives as soon as it is stored.
    connection: online.current === false ? 'offline' : 'live',
    canUndo: steps.canUndo,
    canRedo: steps.canRedo,
    onUndo: () => step('undo'),
    onRedo: () => step('redo'),
    onTitleChange: (title) => void rename(host.artifactId, title),
  };
}

function formulaState(locale: string, session: SheetSession | null): string {
  const words = sheetStageT(locale);
  if (session?.formulas.isSlow) return words('calculating');
  return session?.formulas.failed ? words('notCalculated') : '';
}

async function rename(artifactId: string, title: string) {
  await getBridge().invoke('artifact:rename', { artifactId, title });
  await invalidate(depArtifact(bareArtifactId(artifactId)), true);
}

/** With what was typed a moment ago, and with what was said about the cells. */
async function save(host: StageHost, session: SheetSession, mayWrite: boolean) {
  const address = host.transport.mediaUrl(session.file);
  if (mayWrite) await session.saveNow();
  const isSaved = await saveWithComments(host, session.file, address).catch((error: unknown) =>
    console.warn('[sheets] the plain file is saved:', error),
  );
  if (!isSaved) void deviceAdapter.openExternal(withDownloadFlag(address));
}
