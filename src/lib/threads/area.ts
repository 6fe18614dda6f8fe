import { goto } from '$app/navigation';
import { icons } from '@dovrane/ui/icons/index.ts';
import type { Area } from '#lib/area/area.ts';
import type { AgentTexts } from './agentTexts.ts';
import type { Outcome } from '#lib/area/atStart.ts';
import type { conversationRoutes } from '#lib/bridge/channels/conversationRoutes.ts';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import type { fileHandlers } from '#lib/bridge/files/fileHandlers.ts';
import { startHref, threadHref, threadsHref } from '#lib/core/routes/threads.ts';
import { calibresAtStart, type CalibreOffer } from '#lib/settings/calibres.ts';
import type { DetailsTexts } from './detailsTexts.ts';
import { threadEvents } from './events.ts';
import { asksAboutThread, closeThreadDialogs } from './menu/threadDialogs.ts';
import { followProjectsAndThreads } from './projectsAndThreads.svelte.ts';
import type french from './texts/fr.ts';
import type { ThreadMenu } from './menu/readThreadMenu.ts';
import { threadMenuAtStart } from './threadMenu.svelte.ts';
import { threadsAtStart, type ThreadPage } from './threadsAtStart.ts';
import type { UploadTexts } from './uploadTexts.ts';

export interface Threads {
  texts: typeof french | UploadTexts | AgentTexts | DetailsTexts;
  channels: typeof conversationRoutes & typeof fileHandlers;
  events: typeof threadEvents;
  atStart: {
    calibres: CalibreOffer[];
    threads: Outcome<ThreadPage>;
    threadMenu: ThreadMenu | null;
  };
  things: { thread: Thread };
}

/** Conversations: their lists, the menu of them, and the page on which one is held. */
export const threads: Area<Threads> = {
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
      'assistant:chat': 'api',
      'attachment:upload': 'both',
      'draft:get': 'api',
      'draft:put': 'api',
      'draft:remove': 'api',
      'file:exists': 'api',
      'file:open': 'both',
      'file:read': 'both',
      'file:readLineageEntry': 'api',
      'file:resolveByName': 'both',
      'file:saveAs': 'both',
      'file:writeContent': 'api',
      'file:writes': 'api',
      'thread:agents': 'api',
      'thread:batch': 'api',
      'thread:create': 'api',
      'thread:delete': 'api',
      'thread:files': 'api',
      'thread:list': 'api',
      'thread:memory': 'api',
      'thread:menuPlace': 'api',
      'thread:messages': 'api',
      'thread:retryAgent': 'api',
      'thread:setMemory': 'api',
      'thread:start': 'api',
      'thread:stopTask': 'api',
      'thread:tasks': 'api',
      'thread:update-title': 'api',
      'threadMenu:createSection': 'api',
      'threadMenu:deleteSection': 'api',
      'threadMenu:patch': 'api',
      'threadMenu:patchSection': 'api',
      'threadMenu:place': 'api',
      'threads:page': 'api',
    },
    sharedRows: async () =>
      (await import('#lib/bridge/channels/conversationRoutes.ts')).conversationRoutes,
    handlers: async () => (await import('#lib/bridge/files/fileHandlers.ts')).fileHandlers,
  },
  events: threadEvents,
  menu: [
    {
      section: 'nav.work',
      path: threadsHref(),
      labelKey: 'nav.discussions',
      icon: icons.discussion,
      count: 'awaiting',
    },
  ],
  palette: async () => (await import('./threadOffers.ts')).threadOffers,
  commands: [
    {
      name: 'new',
      descKey: 'chat.slash.new',
      run: () => goto(startHref(null)),
    },
    {
      name: 'stop',
      descKey: 'chat.slash.stop',
      run: async (id) => (await import('./workspace/slashCommands.ts')).stopRunOf(id),
    },
    {
      name: 'tasks',
      descKey: 'chat.slash.tasks',
      run: async (id) => (await import('./agents/openScheduler.svelte.ts')).openScheduler(id),
    },
    {
      name: 'schedule',
      descKey: 'chat.slash.schedule',
      run: async (id) => (await import('./workspace/scheduleIn.ts')).scheduleIn(id),
    },
    {
      name: 'play',
      descKey: 'chat.slash.play',
      argsHintKey: 'chat.slash.playArgs',
      expand: (args) => `/play ${args}`,
    },
  ],
  dialogs: {
    isOpen: asksAboutThread,
    close: closeThreadDialogs,
    view: () => import('./menu/ThreadDialogs.svelte'),
  },
  atStart: {
    calibres: calibresAtStart,
    threads: threadsAtStart,
    threadMenu: threadMenuAtStart,
  },
  readsAhead: async () => (await import('./readAhead.ts')).readAhead,
  follows: [followProjectsAndThreads],
  things: {
    thread: {
      href: threadHref,
      contextMenu: async (thread) =>
        (await import('./menu/threadContextMenu.ts')).threadContextMenu(thread),
      absent: ['errorPage.threadMissingTitle', 'errorPage.threadMissingBody', 'threads'],
    },
  },
};
