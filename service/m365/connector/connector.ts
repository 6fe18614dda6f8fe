import type { Service } from '../../common/service.ts';
import type { Seal } from '../../settings/seal.ts';

/** The other side: where it is reached, and by whom. */
export interface MicrosoftServer {
  fetch: typeof fetch;
  /** Of its file API, such as "https://graph.microsoft.com/v1.0". */
  api: string;
  tokenAddress: string;
  /** Pages for a browser: where a person lets us in, and where they look after their account. */
  consentPage: string;
  accountPage: string;
  /** The id that this application has there. */
  clientId: string;
}

/** What everything here stands on; functions take it first. */
export interface Connector {
  service: Service;
  server: MicrosoftServer;
  seal: Seal;
  /** By account: until when the other side wants to be left alone. */
  rests: Map<string, number>;
  /** By account: the token that is being fetched. */
  renewals: Map<string, Promise<unknown>>;
  /** By account: the id of their OneDrive. */
  ownDrives: Map<string, string>;
  /** By the id of a drive: the address of what was deleted there. */
  recycleBins: Map<string, string>;
}

export function createConnector(service: Service, server: MicrosoftServer, seal: Seal): Connector {
  return {
    service,
    server,
    seal,
    rests: new Map(),
    renewals: new Map(),
    ownDrives: new Map(),
    recycleBins: new Map(),
  };
}
