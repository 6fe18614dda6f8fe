import { toast } from '@dovrane/ui';
import { icons } from '@dovrane/ui/icons/index.ts';
import { exportAs } from '#lib/artifacts/exportAs.ts';
import { exportUrl } from '#lib/artifacts/exports.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { startAbout } from '#lib/artifacts/startAbout.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { downloadFrom } from '#lib/core/downloadBytes.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { openShareDialog } from '#lib/loading/shareDialog.ts';
import type { LibraryAct } from '../libraryRow.ts';
import { folderRowKey } from '../selection.ts';
import { duplicateQuestion, moveQuestion, projectQuestion } from './actQuestions.ts';
import { addDocumentVersion } from './addDocumentVersion.ts';
import { askTrash, pinChosen } from './bulkActs.ts';
import { downloadArchive } from './downloadArchive.ts';
import { exportMenuEntries } from './exportMenuEntries.ts';
import type { ActTarget } from './picked.ts';

/** The page that lists the things, as far as acts reach into it. */
export interface ActPlace {
  /** The project whose files are listed; null outside any, undefined for all. */
  projectId: string | null | undefined;
  /** The open folder, null at the root; undefined where rows come from several. */
  folderId: string | null | undefined;
  /** Whether files open in a new tab. */
  inTab: boolean;
  folderHref: (folderId: string) => string;
  detailsHref: (artifactId: string) => string;
  /** Lets the person type a new name in the row with this key. */
  rename: (key: string) => void;
}

/** What can be done with things of the library. `whole` is a choice of more than what was picked. */
export function driveActs(target: ActTarget, place: ActPlace, whole = false): LibraryAct[] {
  const { artifacts, folders } = target.picked;
  const [artifact, folder] = [artifacts[0], folders[0]];
  const common = commonActs(target, place);
  if (whole || artifacts.length + folders.length !== 1) {
    const pin = only(folders.length === 0 && artifacts.length > 0, pinAct(target));
    return [common.move, ...common.download, ...pin, common.remove];
  }
  if (artifact) return artifactActs(artifact, target, place);
  if (!folder) return [];
  const { folderId, name } = folder;
  return [
    {
      id: 'open',
      label: t('library.open'),
      icon: icons.driveFolder,
      href: place.folderHref(folderId),
    },
    ...shareAct({ targetType: 'folder', targetId: folderId, title: name }),
    common.move,
    ...common.download,
    ...only(
      isChannelAvailable('folder:update'),
      renameAct(() => place.rename(folderRowKey(folderId))),
    ),
    common.remove,
  ];
}

const only = (offered: boolean, act: LibraryAct) => (offered ? [act] : []);

function commonActs(target: ActTarget, { projectId, folderId }: ActPlace) {
  const { artifacts, folders } = target.picked;
  const move = () =>
    moveQuestion.open({
      ...target,
      projectId: projectId ?? [...artifacts, ...folders][0]?.projectId ?? null,
      from: folderId,
    });
  const archive = () =>
    target.select.map((select) =>
      downloadArchive({
        ask: (wish) => getBridge().invoke('library:archiveSelection', wish),
        // The service names the file.
        go: (address) => downloadFrom(address, ''),
        say: toast,
        locale: currentLocale(),
        select,
      }),
    );
  return {
    move: { id: 'move', label: t('library.move'), icon: icons.folder, onclick: move },
    download: only(isWebOrMobile && isChannelAvailable('library:archiveSelection'), {
      id: 'download',
      label: t('library.short.download'),
      hint: t('library.downloadArchive'),
      icon: icons.download,
      onclick: () => void archive(),
    }),
    remove: {
      id: 'delete',
      label: t('common.delete'),
      icon: icons.delete,
      rule: true,
      onclick: () => void askTrash(target),
    },
  } satisfies Record<string, LibraryAct | LibraryAct[]>;
}

function pinAct(target: ActTarget): LibraryAct {
  const pinned = target.picked.artifacts.every((artifact) => artifact.pinned);
  return {
    id: 'pin',
    label: t(pinned ? 'common.unpin' : 'common.pin'),
    icon: icons.pin,
    onclick: () => void pinChosen(target, !pinned),
  };
}

const shareAct = (shared: Parameters<typeof openShareDialog>[0]) =>
  only(isWebOrMobile, {
    id: 'share',
    label: t('library.short.share'),
    icon: icons.people,
    onclick: () => openShareDialog(shared),
  });

const renameAct = (rename: () => void): LibraryAct => ({
  id: 'rename',
  label: t('common.rename'),
  icon: icons.rename,
  onclick: rename,
});

function artifactActs(artifact: ArtifactRecord, target: ActTarget, place: ActPlace): LibraryAct[] {
  const { artifactId, kind, title, projectId } = artifact;
  const common = commonActs(target, place);
  const isDocument = kind === 'document';
  const renames = isChannelAvailable('artifact:rename');
  return [
    exportAct(artifact),
    ...only(
      isDocument || (kind === 'm365_link' && isChannelAvailable('attachment:fromMicrosoft')),
      {
        id: 'attach',
        label: t('library.short.attach'),
        hint: t('library.attach'),
        icon: icons.discussion,
        href: startAbout(artifact, projectId),
      },
    ),
    ...shareAct({ targetType: 'artifact', targetId: bareArtifactId(artifactId), title }),
    common.move,
    pinAct(target),
    openAct(artifactHref(bareArtifactId(artifactId)), place.inTab),
    ...only(
      isDocument &&
        /\.pptx$/i.test(artifact.mainFile?.relPath ?? '') &&
        isChannelAvailable('presentation:edit'),
      {
        id: 'edit',
        label: t('common.edit'),
        icon: icons.editFile,
        onclick: () => void edit(artifactId),
      },
    ),
    ...only(renames, { ...renameAct(() => place.rename(artifactId)), rule: true }),
    {
      id: 'project',
      label: t('library.short.project'),
      icon: icons.project,
      rule: !renames,
      onclick: () => projectQuestion.open(artifact),
    },
    ...only(isChannelAvailable('artifact:duplicateToScope'), {
      id: 'duplicate',
      label: t('library.short.duplicate'),
      icon: icons.copy,
      onclick: () => duplicateQuestion.open(artifact),
    }),
    ...only(isDocument && isChannelAvailable('document:import'), {
      id: 'version',
      label: t('artifacts.newDocumentVersion'),
      icon: icons.upload,
      onclick: () => void addDocumentVersion(artifact),
    }),
    {
      id: 'details',
      label: t('library.details'),
      icon: icons.info,
      rule: true,
      href: place.detailsHref(artifactId),
    },
    common.remove,
  ];
}

async function edit(presentation: string): Promise<void> {
  const { editPresentation } = await import('#lib/editors/decks/editPresentation.ts');
  await editPresentation(presentation);
}

function exportAct({ artifactId, kind, title, mainFile }: ArtifactRecord): LibraryAct {
  const primaryFile = mainFile?.relPath ?? null;
  const items = exportMenuEntries(
    {
      kind,
      title,
      primaryFile,
      web: isWebOrMobile,
      exportAs(format) {
        if (format) void exportAs(artifactId, format);
        // A file may be large: the browser shows how far it is.
        else downloadFrom(exportUrl(artifactId), '');
      },
    },
    t,
  );
  return {
    id: 'export',
    label: t('artifactPanel.export'),
    icon: icons.export,
    primary: true,
    ...(items.length > 0
      ? { items }
      : { disabled: true, reason: t('artifactPanel.nothingToExport') }),
  };
}

/** As files open for this person. */
const openAct = (href: string, inTab: boolean): LibraryAct => ({
  id: 'open',
  label: t('library.open'),
  icon: icons.external,
  href,
  ...(inTab && { target: '_blank' }),
});
