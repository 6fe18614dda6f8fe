import type { Area } from '#lib/area/area.ts';
import type {
  artifactRoutes,
  streamRoutes,
  threadArtifactRoutes,
  webPageRoutes,
} from './channels.ts';
import { artifactEvents } from './events.ts';
import { ownKinds } from './ownKinds.ts';
import type { PanelView } from './panelView.ts';
import type { ArtifactStage } from './stage.ts';
import type french from './texts/fr.ts';

export interface Artifacts {
  texts: typeof french;
  channels: typeof artifactRoutes &
    typeof threadArtifactRoutes &
    typeof streamRoutes &
    typeof webPageRoutes;
  events: typeof artifactEvents;
  stage: ArtifactStage;
  panelView: PanelView;
}

/** What agents and people make and keep. */
export const artifacts: Area<Artifacts> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: {
      'artifact:allowHosts': 'api',
      'artifact:allowedHosts': 'api',
      'artifact:takeBackHost': 'api',
      'artifact:get': 'api',
      'artifact:handOff': 'api',
      'artifact:listVersions': 'api',
      'artifact:manifest': 'api',
      'artifact:readAssetDataUrl': 'api',
      'artifact:rename': 'api',
      'artifact:restore': 'api',
      'thread:artifacts': 'api',
      'thread:fileArtifacts': 'api',
      'thread:openPage': 'api',
      'unreal:session': 'api',
    },
    async rows() {
      const { artifactRoutes, streamRoutes, threadArtifactRoutes, webPageRoutes } =
        await import('./channels.ts');
      return { ...artifactRoutes, ...threadArtifactRoutes, ...streamRoutes, ...webPageRoutes };
    },
  },
  events: artifactEvents,
  kinds: ownKinds,
  fileViews: [{ of: 'video', player: () => import('./media/FilmFile.svelte') }],
  opens: async () => (await import('./opens.ts')).artifactViews,
};
