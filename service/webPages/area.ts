import type { Area } from '../area/area.ts';
import { pageTools } from './agent/pageTools.ts';
import { allowedHostMigrations } from './allowedHosts.ts';
import { webPageChannels } from './channels.ts';
import { changePage } from './example/changePage.ts';
import { shopPage } from './example/shopPage.ts';
import { serveFrames } from './frame/serveFrames.ts';
import { serveHandOff } from './handOff.ts';
import { pageRoom, pageRoomMigrations } from './room/pageRoom.ts';
import { serveSaving } from './savePage.ts';

export type { PageTools } from './agent/pageTools.ts';

/** Web pages that people and agents write together. */
export const webPagesArea: Area = {
  migrations: [pageRoomMigrations, allowedHostMigrations],
  channels: webPageChannels,
  tools: pageTools,
  toolGroup: { name: 'web pages', does: 'make, read and change them' },
  examples: [shopPage, changePage],
  kinds: [
    {
      kind: 'html',
      endings: ['.html', '.htm'],
      forAgents: {
        tools: 'web pages',
        read: 'read_web_page',
        change: 'change_web_page',
        scenario: 'changePage',
      },
    },
  ],
  rooms: { html: pageRoom },
  tells: ['page.hosts'],
  routes(app, service) {
    serveFrames(app, service);
    serveSaving(app, service);
    serveHandOff(app, service);
  },
};
