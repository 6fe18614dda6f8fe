import { barePath, filesOfLesson, lessonWithPaths } from '@dovrane/engines/lessons/flow/files.ts';
import { readFlowPackage } from '@dovrane/engines/lessons/flow/readFlowPackage.ts';
import { listIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { FlowCollabDoc } from '@dovrane/engines/lessons/together/flowCollabDoc.ts';
import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { EDIT } from '@dovrane/engines/lessons/together/heldLesson.ts';
import { reconcileFlow } from '@dovrane/engines/lessons/together/reconcileFlow.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { UploadImage } from '../view/mediaFiles.ts';
import { Refused } from './refused.ts';

interface Place {
  /** The lesson as its room has it; undefined while nobody can write there. */
  crdt(): FlowCrdt | undefined;
  files: Pick<AssetStore, 'writeAsset'>;
  upload: UploadImage;
}

/**
 * Puts the lesson of a package in the place of one that is open, as a single step that undo takes back. Its files are stored
 * first. Rejects with a sentence for the person; the lesson is then as it was.
 */
export async function openPackage(bytes: Uint8Array, { crdt, files, upload }: Place) {
  const { flow, assets } = readFlowPackage(bytes);
  if (listIn(flow['sections']).length === 0) throw new Refused(t('lessonActs.empty'));
  const named = filesOfLesson(flow);
  const stored = new Map<string, string>();
  for (const { path, bytes: content } of assets) {
    const own = barePath(path);
    if (!named.has(own)) continue;
    const file = new File([new Uint8Array(content)], own, { type: sentTypeOf(own) });
    const answer = await upload(file);
    if ('error' in answer) throw new Refused(answer.error);
    stored.set(own, answer.key);
  }
  const before = crdt();
  if (!before) throw new Refused(t('lessonActs.gone'));
  await keepForGood(before.flow, files);
  const now = crdt();
  if (!now) throw new Refused(t('lessonActs.gone'));
  replaceLesson(
    now,
    lessonWithPaths(flow, (path) => stored.get(path) ?? path),
  );
  return stored.size;
}

/** Undo ends with the page. The versions keep what stood there, whatever had been stored of it. */
async function keepForGood(flow: Stored, files: Place['files']): Promise<void> {
  // In lines, it is never the very file that is stored, of which no other version would be made.
  const bytes = new TextEncoder().encode(JSON.stringify(flow, null, 1));
  const { status } = await files.writeAsset(LESSON_FILE, bytes, null, false, { isAside: true });
  if (status !== 200) throw new Refused(t('lessonActs.gone'));
}

/** It stays the same lesson: what learners did is known by its id. */
export function replaceLesson(crdt: FlowCrdt, lesson: Stored): void {
  const { id } = crdt.flow;
  const doc = new FlowCollabDoc(crdt);
  crdt.history.next();
  crdt.document.edit(EDIT, () =>
    reconcileFlow(doc, { ...lesson, ...(id !== undefined && { id }) }, { isWhole: true }),
  );
  crdt.history.next();
  doc.free();
}
