import type { Area } from '#lib/area/area.ts';
import { shareDialog } from '#lib/loading/shareDialog.ts';
import type { accessRoutes, shareRoutes } from './channels.ts';
import type french from './texts/fr.ts';

export interface Sharing {
  texts: typeof french;
  channels: typeof accessRoutes & typeof shareRoutes;
}

/** Who may see and change what somebody else has made. */
export const sharing: Area<Sharing> = {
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
      'access:acceptInvite': 'api',
      'access:grant': 'api',
      'access:invite': 'api',
      'access:listGrants': 'api',
      'access:listInvites': 'api',
      'access:members': 'api',
      'access:previewInvite': 'api',
      'access:revoke': 'api',
      'access:sharedFolder': 'api',
      'access:sharedWithMe': 'api',
      'access:summary': 'api',
      'share:create': 'api',
      'share:list': 'api',
      'share:publish': 'api',
      'share:revoke': 'api',
    },
    async rows() {
      const { accessRoutes, shareRoutes } = await import('./channels.ts');
      return { ...accessRoutes, ...shareRoutes };
    },
  },
  dialogs: {
    isOpen: shareDialog.isOpen,
    close: shareDialog.close,
    view: () => import('./dialog/SharingDialogs.svelte'),
  },
};
