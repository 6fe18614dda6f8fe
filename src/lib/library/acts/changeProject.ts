import { toast } from '@dovrane/ui';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { projectRows } from '#lib/threads/projectsAndThreads.svelte.ts';
import { duplicateQuestion, projectQuestion } from './actQuestions.ts';
import { refreshLibrary, runBulkAct } from './runBulkAct.ts';
import { targetOf } from './picked.ts';

/** What a project is called; null is the person's own space. */
const nameOf = (projectId: string | null) =>
  projectId === null
    ? translate('artifacts.personal')
    : (projectRows().find(({ id }) => id === projectId)?.name ?? projectId);

/** Makes a copy of an artefact in a project, or in the person's own space. */
export async function duplicateInto(
  { artifactId }: Pick<ArtifactRecord, 'artifactId'>,
  targetProjectId: string | null,
): Promise<void> {
  if (!hasBridge()) return;
  const fail = (detail: string) =>
    toast(translate('toasts.duplicateFailed'), 'bad', undefined, { detail });
  try {
    const wish = { artifactId, targetProjectId };
    const answer = await getBridge().invoke('artifact:duplicateToScope', wish);
    if (!answer.ok) {
      fail(answer.error);
      return;
    }
    const detail = `→ ${nameOf(targetProjectId)}`;
    toast(translate('toasts.artifactDuplicated'), 'good', undefined, { detail });
    duplicateQuestion.close();
    await refreshLibrary();
  } catch (failure) {
    fail(failureText(failure));
  }
}

/** Moves an artefact into another project, or out of any. */
export async function moveToProject(
  artifact: ArtifactRecord,
  projectId: string | null,
): Promise<void> {
  const { artifactId } = artifact;
  await runBulkAct({
    ...targetOf({ artifacts: [artifact], folders: [] }),
    call: (bridge) => bridge.invoke('artifact:setProject', { artifactId, projectId }),
    done: (n) => translate('library.moved', { n, into: nameOf(projectId) }),
    failed: translate('toasts.moveFailed'),
  });
  projectQuestion.close();
}
