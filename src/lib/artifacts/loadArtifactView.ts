import { EDITOR_KINDS, findArtifactViews } from '#lib/area/artifactViews.ts';
import { accountRead } from '#lib/bridge/access/accountReads.ts';
import { getProfile } from '#lib/bridge/account/accountStores.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { prefixedArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { CommentsState } from '#lib/collab/commentsStore.ts';
import { openComments } from '#lib/collab/openComments.ts';
import { identityFromAccount } from '#lib/collab/presence.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { PATIENCE_MS, within } from '#lib/core/within.ts';
import type { ArtifactEditorData } from './editorData.ts';
import { editorThatTurns, formatOf } from './editorKinds.ts';
import { VERSIONED_KINDS } from './kinds.ts';
import { loadArtifactPage, type ArtifactPageLoad } from './loadArtifactPage.ts';
import { readPrimaryText, type PrimaryText } from './primaryText.ts';
import { isBeingLaidOut, mayWrite, primaryFileOf } from './records.ts';

/** What the page of an artefact shows: its editor, where one has joined for its format, else its details. */
export interface ArtifactView extends ArtifactPageLoad {
  editor: ArtifactEditorData | null;
  primaryText: PrimaryText | null;
}

interface Asked {
  fetch: typeof globalThis.fetch;
  version?: number | null;
  /** In an editor, also when that makes something else of it. */
  turns?: boolean;
}

/** Reads everything at once. Only the artefact itself can fail the page; comments that are late join later. */
export async function loadArtifactView(
  id: ArtifactId,
  { fetch, version = null, turns = false }: Asked,
): Promise<ArtifactView> {
  await bridgeReady;
  const me = within(PATIENCE_MS, whoReads());
  const asked = { artifactId: prefixedArtifactId(id), version };
  const manifest = loadBridge(fetch)
    ?.invoke('artifact:manifest', asked)
    .catch(() => undefined);
  const comments = me.then((reader) => readComments(id, reader?.userId));
  const [page] = await Promise.all([loadArtifactPage(id, fetch, 'error'), findArtifactViews()]);
  const { detail, versions } = page;
  if (!detail) return { ...page, editor: null, primaryText: null };

  const format = formatOf(detail.kind, primaryFileOf(detail));
  const kind =
    EDITOR_KINDS.get(format ?? '') ??
    (turns && mayWrite(detail) ? editorThatTurns(detail.kind) : undefined);
  if (!kind?.load) {
    return { ...page, editor: null, primaryText: await readPrimaryText(detail, fetch) };
  }
  const files = (await manifest)?.files ?? [];
  const isOlder = version !== null && version < detail.headVersion;
  const editor: ArtifactEditorData = {
    docId: detail.artifactId,
    format: kind.id,
    title: detail.title,
    canWrite: mayWrite(detail) && !isOlder && !isBeingLaidOut(detail),
    canSuggest: detail.permission === 'suggester' && !isOlder,
    onlyComments: detail.permission === 'commenter' && !isOlder,
    mayShare: detail.permission === 'owner',
    isShared: detail.shared,
    mayRestore: mayWrite(detail) && VERSIONED_KINDS.includes(detail.kind),
    locale: currentLocale(),
    me: (await me) ?? null,
    comments: await Promise.race([comments, null]),
    files,
    versions,
    headVersion: detail.headVersion,
    version: isOlder ? version : null,
    posterUrl: kind.poster?.(detail) ?? null,
  };
  return { ...page, editor, primaryText: null };
}

/** While the page starts, its frame asks the same; both share the answer. */
async function whoReads() {
  return identityFromAccount(getProfile() ?? (await accountRead()).res?.user);
}

async function readComments(
  id: ArtifactId,
  writer: string | undefined,
): Promise<Pick<CommentsState, 'comments' | 'canComment'> | null> {
  if (writer === undefined) return null;
  const store = openComments(id, writer);
  await store.refresh();
  const { comments, canComment, loaded } = store.state;
  return loaded ? { comments, canComment } : null;
}
