import { artifact, document } from '@dovrane/ui/icons/roles.ts';
import type { Area } from '#lib/area/area.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { libraryHref } from '#lib/core/routes/library.ts';
import { asksAboutFiles, closeFileQuestions } from './acts/actQuestions.ts';
import { artifactPlace } from './artifactPlace.ts';
import type { actRoutes, listRoutes, makingRoutes } from './channels.ts';
import { libraryEvents } from './events.ts';
import type { libraryHandlers } from './handlers.ts';
import { watchFolderEvents } from './folders.svelte.ts';
import { documentQuestion } from './picker/documentQuestion.ts';
import { followPinned } from './pinnedArtifacts.svelte.ts';
import { pinnedAtStart } from './pinnedAtStart.ts';
import type french from './texts/fr.ts';

export interface Library {
  texts: typeof french;
  channels: typeof listRoutes & typeof actRoutes & typeof makingRoutes & typeof libraryHandlers;
  events: typeof libraryEvents;
  atStart: { pinnedArtifacts: readonly ArtifactRecord[] };
  things: { artifact: ArtifactRecord };
}

/** Where people find, sort and take back everything that was made. */
export const library: Area<Library> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  menu: [{ section: 'nav.work', path: libraryHref(), labelKey: 'nav.artifacts', icon: artifact }],
  channels: {
    classes: {
      'artifact:covers': 'api',
      'artifact:create': 'api',
      'artifact:createFromAsset': 'api',
      'artifact:duplicateToScope': 'api',
      'artifact:list': 'api',
      'artifact:listTrash': 'api',
      'artifact:opened': 'api',
      'artifact:setFolder': 'api',
      'artifact:setProject': 'api',
      'attachment:fromDrive': 'both',
      'document:add': 'api',
      'document:addVersion': 'api',
      'document:import': 'both',
      'folder:create': 'api',
      'folder:list': 'api',
      'folder:update': 'api',
      'library:activity': 'api',
      'library:archiveSelection': 'api',
      'library:folders': 'api',
      'library:moveSelection': 'api',
      'library:pinSelection': 'api',
      'library:purgeSelection': 'api',
      'library:recents': 'api',
      'library:restoreSelection': 'api',
      'library:sharedByMe': 'api',
      'library:sharedSeen': 'api',
      'library:sharedUnseen': 'api',
      'library:threads': 'api',
      'library:trashSelection': 'api',
      'library:undo': 'api',
      'thread:attachDocument': 'api',
    },
    async rows() {
      const { actRoutes, listRoutes, makingRoutes } = await import('./channels.ts');
      return { ...listRoutes, ...actRoutes, ...makingRoutes };
    },
    handlers: async () => (await import('./handlers.ts')).libraryHandlers,
  },
  events: libraryEvents,
  dialogs: {
    isOpen: asksAboutFiles,
    close: closeFileQuestions,
    view: () => import('./acts/ActDialogs.svelte'),
  },
  attaches: [
    {
      labelKey: 'chat.fromDrive',
      icon: document,
      run: (composer) => documentQuestion.open(composer),
    },
  ],
  palette: async () => (await import('./search/artifactOffers.ts')).artifactOffers,
  atStart: { pinnedArtifacts: pinnedAtStart },
  follows: [watchFolderEvents, followPinned],
  things: {
    artifact: {
      ...artifactPlace,
      contextMenu: async (artifact) =>
        (
          await fetchFrom(library, () => import('./sidebar/artifactContextMenu.ts'))
        ).artifactContextMenu(artifact),
    },
  },
};
