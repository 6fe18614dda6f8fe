import type { Area } from '../area/area.ts';
import { openSeal } from '../settings/seal.ts';
import { m365Tools, onlyGranted } from './connector/agentTools.ts';
import { fileChannels, libraryFileChannels } from './connector/channels.ts';
import { serveConnections } from './connector/connectionPages.ts';
import { createConnector } from './connector/connector.ts';
import { openCopies } from './connector/copies.ts';
import { GraphServer } from './mailbox/graphServer.ts';
import { playedContents, playMicrosoft } from './played/playMicrosoft.ts';
import { playedMigrations } from './played/tables.ts';

export type { M365Tools } from './connector/agentTools.ts';

/**
 * Files in OneDrive and SharePoint, and the mailbox of the same account. No account of Microsoft's can be reached from here, so its side is
 * played; the connector would speak to the real one in the same way.
 */
export const m365Area: Area = {
  migrations: [playedMigrations],
  tells: ['m365.changed'],
  keeps: playedContents,
  open(service) {
    const microsoft = playMicrosoft(service);
    const connector = createConnector(
      service,
      {
        ...microsoft,
        api: 'https://graph.microsoft.com/v1.0',
        tokenAddress: 'https://login.microsoftonline.com/common/oauth2/v2.0/token',
        clientId: 'dovrane',
      },
      openSeal(service.folder),
    );
    const copies = openCopies(connector);
    return {
      tools: onlyGranted(connector, m365Tools(connector)),
      toolGroup: {
        name: 'OneDrive',
        does: 'find, move and upload files',
      },
      channels: [...fileChannels(connector), ...libraryFileChannels(connector, copies)],
      reachesMailbox: (accountId, email) => new GraphServer(connector, accountId, email),
      routes(app) {
        serveConnections(app, connector);
        microsoft.serve(app);
      },
      stop: () => copies.end(),
    };
  },
};
