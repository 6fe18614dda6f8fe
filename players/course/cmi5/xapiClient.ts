import type { CourseScore } from '../platform.ts';

/** What a page tells about one answer; who has given it is known to the launch. */
export interface AllowedStatement {
  verb: { id: string };
  object: {
    id: string;
    objectType?: string;
    definition?: { type?: string; name?: Readonly<Record<string, string>> };
  };
  result?: object | undefined;
  context?: object | undefined;
}

/** The way from a page to the record store that it was launched with. */
export interface XapiClient {
  ready: Promise<unknown>;
  launch?: { activityId?: string | undefined };
  /** From now on the player tells its answers and its end here, and the course only keeps its state. */
  takeOver?(): void;
  sendAllowed(statement: AllowedStatement): Promise<unknown>;
  reportCompletion(): void;
  reportScore(score: CourseScore, judged: { passed: boolean }): void;
}

/** Absent when the page was not launched so. */
export function xapiClient(): XapiClient | null {
  const client: unknown = Reflect.get(globalThis, 'DovraneXapi');
  return isXapiClient(client) ? client : null;
}

const isXapiClient = (client: unknown): client is XapiClient =>
  typeof client === 'object' && client !== null && 'sendAllowed' in client;

export const verbOf = (name: string) => ({ id: `http://adlnet.gov/expapi/verbs/${name}` });
export const INTERACTION = { type: 'http://adlnet.gov/expapi/activities/cmi.interaction' };
