/** Sends statements to the platform that has launched the page. */
export interface XapiClient {
  /** Settles to something true once statements can be sent. */
  ready: unknown;
  launch?: { activityId?: string };
  sendAllowed(statement: XapiMessage): Promise<unknown>;
}

export interface XapiMessage {
  verb: { id: string };
  object: {
    id: string;
    objectType: 'Activity';
    definition?: { name?: Readonly<Record<string, string>> };
  };
}

/** Nothing when the page was launched by nobody who wants statements. */
export function findXapiClient(window: object): XapiClient | null {
  const client: unknown = Reflect.get(window, 'xapiClient');
  return isClient(client) ? client : null;
}

const isClient = (client: unknown): client is XapiClient =>
  typeof client === 'object' &&
  client !== null &&
  typeof Reflect.get(client, 'sendAllowed') === 'function';
