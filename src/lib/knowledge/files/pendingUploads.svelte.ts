import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { failureKind, failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';
import { isOffline, whenOnline } from '#lib/bridge/live/online.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { putBytes } from './putBytes.ts';
import { reloadFiles } from './reloadFiles.ts';
import { uploadKnowledgeSource, type SourceUploadSteps } from './uploadKnowledgeSource.ts';

/** Where files are added. */
export interface UploadPlace {
  projectId: string;
  /** Null before the first file. */
  baseId: string | null;
}

/** A file on its way to the agents of a project. */
export interface PendingUpload extends UploadPlace {
  readonly key: string;
  readonly file: File;
  /** How far it is, from 0 to 1. */
  readonly fraction: number;
  readonly stop: AbortController;
  /** The id of the file whose place it takes. */
  readonly replaces?: string | undefined;
  readonly failed: boolean;
  /** Why it failed, in words. */
  readonly reason: string;
  /** All of it was sent, and the service may not have heard so. */
  readonly sent?: { baseId: string; sourceId: string } | undefined;
}

const AT_ONCE = 3;

/** They go on while the person looks at other pages. */
let pending = $state.raw<readonly PendingUpload[]>([]);
const running = new Set<string>();
let lastKey = 0;
let stopGuard = () => {};

export const pendingUploadsOf = (projectId: string): readonly PendingUpload[] =>
  pending.filter((upload) => upload.projectId === projectId);

export function addFiles(place: UploadPlace, files: readonly File[], replaces?: string): void {
  const added = files.map((file): PendingUpload => {
    lastKey += 1;
    const stop = new AbortController();
    const key = String(lastKey);
    return { ...place, key, file, fraction: 0, stop, replaces, failed: false, reason: '' };
  });
  pending = [...pending, ...added];
  // Who signs out ends all guards, so each new file stands up for them again.
  stopGuard();
  stopGuard = guardUnsaved(() => pending.some(({ failed }) => !failed));
  runNext();
}

export function retryUpload(key: string): void {
  if (!find(key)?.failed) return;
  change(key, { failed: false, reason: '', fraction: 0 });
  runNext();
}

/** Takes a file off the list, also while it is on its way. */
export function stopUpload(key: string): void {
  const upload = find(key);
  drop(key);
  upload?.stop.abort();
}

whenPersonGone(() => {
  for (const { key } of pending) stopUpload(key);
});

function runNext(): void {
  if (!hasBridge()) return;
  for (const { key, failed } of pending) {
    if (running.size >= AT_ONCE) return;
    if (failed || running.has(key)) continue;
    running.add(key);
    void run(key).finally(() => {
      running.delete(key);
      runNext();
    });
  }
}

async function run(key: string): Promise<void> {
  const upload = find(key);
  if (!upload) return;
  const { file, projectId, baseId, stop, replaces } = upload;
  try {
    if (!(await isCompleteNow(upload))) {
      const progress = (fraction: number) => change(key, { fraction });
      await uploadKnowledgeSource(stepsOf(upload), baseId, file, file, progress, stop.signal, {
        replaces,
      });
    }
    // The file is in the list before it leaves this one.
    await reloadFiles(projectId);
    drop(key);
  } catch (failure) {
    if (stop.signal.aborted) return drop(key);
    change(key, { failed: true, reason: reasonOf(failure) });
    if (isOffline()) whenOnline(() => retryUpload(key));
  }
}

/** The answer to an earlier try may have been lost; then nothing has to be sent again. */
async function isCompleteNow({ key, sent }: PendingUpload): Promise<boolean> {
  if (!sent) return false;
  try {
    await getBridge().invoke('knowledgeSource:complete', sent);
    return true;
  } catch (failure) {
    if (!['not_found', 'conflict'].includes(failureKind(failure))) throw failure;
    change(key, { sent: undefined });
    return false;
  }
}

function stepsOf({ key, projectId, replaces }: PendingUpload): SourceUploadSteps {
  const bridge = getBridge();
  return {
    ensure: async () => (await bridge.invoke('projectKnowledge:ensure', { projectId })).id,
    ticket: (baseId, file) =>
      replaces === undefined
        ? bridge.invoke('knowledgeSource:upload', { baseId, ...file })
        : bridge.invoke('knowledgeSource:replace', { baseId, sourceId: replaces, ...file }),
    put: putBytes,
    complete(baseId, sourceId) {
      change(key, { sent: { baseId, sourceId } });
      return bridge.invoke('knowledgeSource:complete', { baseId, sourceId });
    },
    discard: (baseId, sourceId) => bridge.invoke('knowledgeSource:remove', { baseId, sourceId }),
  };
}

const reasonOf = (failure: unknown) =>
  failureReason(failure) === 'file_too_large'
    ? translate('knowledge.source.error.too_large')
    : failureText(failure);

const find = (key: string) => pending.find((upload) => upload.key === key);

function drop(key: string): void {
  pending = pending.filter((upload) => upload.key !== key);
}

function change(key: string, news: Partial<PendingUpload>): void {
  pending = pending.map((upload) => (upload.key === key ? { ...upload, ...news } : upload));
}
