import type { Area } from '#lib/area/area.ts';
import type { mailFileRoutes, mailRoutes } from './channels.ts';
import { mailEvents } from './events.ts';
import type { mailHandlers } from './handlers.ts';
import { closeDraftWindows, draftWindows } from './drafts/openDrafts.svelte.ts';
import type french from './texts/fr.ts';

export interface Mail {
  texts: typeof french;
  channels: typeof mailRoutes & typeof mailFileRoutes & typeof mailHandlers;
  events: typeof mailEvents;
}

/** The mailboxes that somebody has, and what is written there. */
export const mail: Area<Mail> = {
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
      'attachment:fromDovrane': 'both',
      'cadence:cancelSend': 'api',
      'cadence:conversation': 'api',
      'cadence:createDraft': 'api',
      'cadence:editDraft': 'api',
      'cadence:legitimate': 'api',
      'cadence:message': 'api',
      'cadence:original': 'api',
      'cadence:scheduleSend': 'api',
      'cadence:undoMove': 'api',
      'contacts:hide': 'api',
      'contacts:list': 'api',
      'contacts:refresh': 'api',
      'contacts:show': 'api',
      'email:create': 'api',
      'email:folders': 'api',
      'email:list': 'api',
      'email:remove': 'api',
      'email:test': 'api',
      'email:update': 'api',
      'mail:makeAttachments': 'api',
      'mail:send': 'api',
      'scheduler:setMailGrants': 'api',
    },
    async rows() {
      const { mailFileRoutes, mailRoutes } = await import('./channels.ts');
      return { ...mailRoutes, ...mailFileRoutes };
    },
    handlers: async () => (await import('./handlers.ts')).mailHandlers,
  },
  events: mailEvents,
  mailView: () => import('./ReceivedMail.svelte'),
  settings: async () => (await import('./accounts/mailSection.ts')).mailSection,
  dialogs: {
    isOpen: () => draftWindows().length > 0,
    close: closeDraftWindows,
    view: () => import('./drafts/MailWindows.svelte'),
  },
};
