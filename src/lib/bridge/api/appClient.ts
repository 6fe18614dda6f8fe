import type { WebApiClient } from './webApiClient.ts';

let appClient: WebApiClient | null = null;

export function setWebApiClient(client: WebApiClient): void {
  appClient = client;
}

/** The client that the whole page shares; null before start-up and on the desktop. */
export function getWebApiClient(): WebApiClient | null {
  return appClient;
}
