import { goto } from '$app/navigation';
import { page } from '$app/state';
import { hrefWith } from '@dovrane/ui/address/query.ts';
import { writable, type Writable } from 'svelte/store';
import { EDITOR_KINDS } from '#lib/area/artifactViews.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { ENGINE_VERSIONS, type Engine } from '#lib/bridge/wire/engineVersions.ts';
import { webAssetStore } from '#lib/collab/assetStore.ts';
import { openComments } from '#lib/collab/openComments.ts';
import { openShareDialog } from '#lib/loading/shareDialog.ts';
import type { ArtifactEditorData } from '../editorData.ts';
import { reviewPaneOf, type ReviewPane } from '../editorKinds.ts';
import type { StageChrome, StageHost } from '../stage.ts';

/** The pane that the address names. */
export const paneInAddress = (): ReviewPane | null =>
  reviewPaneOf(page.url.searchParams.get('pane'));

export const paneHref = (pane: ReviewPane | null): string =>
  hrefWith(new URL(page.url.href), { pane: pane ?? undefined });

/**
 * What an editor works with for as long as it is open. The data may be renewed meanwhile; the artefact, its format and
 * the version stay.
 */
export function stageHost(
  data: () => ArtifactEditorData,
  onChrome: (chrome: StageChrome) => void,
): StageHost & { commentFocus: Writable<string | null> } {
  const { docId, format, version, me, comments, mayShare } = data();
  const artifactId = bareArtifactId(docId);
  const engine = engineOf(format);
  const transport = webAssetStore(artifactId, { ...(engine && { engine }), version });
  return {
    artifactId: docId,
    format,
    version,
    transport,
    get title() {
      return data().title;
    },
    get canWrite() {
      return data().canWrite;
    },
    get canSuggest() {
      return data().canSuggest ?? false;
    },
    get onlyComments() {
      return data().onlyComments ?? false;
    },
    get headVersion() {
      return data().headVersion;
    },
    get locale() {
      return data().locale;
    },
    identity: me ? { id: me.userId, name: me.name, color: me.color } : NOBODY,
    async roomTicket() {
      // Nobody writes in an older version.
      const ticket = version === null ? await transport.syncToken().catch(() => null) : null;
      return ticket && { ...ticket, roomEpoch: ticket.roomEpoch ?? 0 };
    },
    comments: openComments(artifactId, me?.userId ?? '', comments ?? undefined),
    commentFocus: writable(null),
    marginPane: paneInAddress,
    openMargin: (pane) => void goto(paneHref(pane), { reset: false }),
    ...(mayShare && {
      share: () =>
        openShareDialog({ targetType: 'artifact', targetId: artifactId, title: data().title }),
    }),
    onChrome,
  };
}

const NOBODY = { id: 'self', name: '', color: '' };

function engineOf(format: string): Engine | undefined {
  const name = EDITOR_KINDS.get(format)?.engine;
  return Object.keys(ENGINE_VERSIONS).find((known): known is Engine => known === name);
}
