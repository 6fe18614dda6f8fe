import { online } from 'svelte/reactivity/window';
import type { StageChrome, StageHost } from '#lib/artifacts/stage.ts';
import { viewerChrome } from '#lib/artifacts/viewerChrome.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { withDownloadFlag } from '#lib/bridge/wire/artifactAddresses.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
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
  return viewerChrome(host, {
    readOnly: !mayWrite,
    middle: formulaState(host.locale, session),
    anchors,
    download: session && (() => void save(host, session, mayWrite)),
    writing:
      session && mayWrite
        ? {
            saving: session,
            steps: {
              canUndo: session.steps.canUndo,
              canRedo: session.steps.canRedo,
              undo: () => step('undo'),
              redo: () => step('redo'),
            },
            // What others write arrives as soon as it is stored.
            connection: online.current === false ? 'offline' : 'live',
          }
        : null,
  });
}

function formulaState(locale: string, session: SheetSession | null): string {
  const words = sheetStageT(locale);
  if (session?.formulas.isSlow) return words('calculating');
  return session?.formulas.failed ? words('notCalculated') : '';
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
