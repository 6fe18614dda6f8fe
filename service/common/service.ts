import type { HttpBindings } from '@hono/node-server';
import type { HandedIn } from '../area/area.ts';
import type { PictureServer } from '../graphics/pictureServer.ts';
import type { ModelServer } from '../model/modelServer.ts';
import type { SpeechServer } from '../speech/speechServer.ts';
import type { Account, Accounts } from './accounts.ts';
import type { Clock } from './clock.ts';
import type { Database } from './database.ts';
import type { EventLog } from './events.ts';
import type { Held } from './heldAgents.ts';

/** What every area stands on; functions that read or write take it first. */
export interface Service {
  readonly clock: Clock;
  readonly database: Database;
  readonly events: EventLog;
  readonly accounts: Accounts;
  /** What the areas hand in, in the order in which they are opened. */
  readonly handedIn: readonly HandedIn[];
  /** The data folder; an area may keep a folder of its own in it. */
  readonly folder: string;
  /** The folder of the built client. */
  readonly client: string;
  /** The language model behind the agents; without one they follow examples. */
  readonly model: ModelServer | undefined;
  /** Writes down what people say; without one no microphone is offered. */
  readonly speechServer: SpeechServer | undefined;
  /** Makes pictures of words; without one they are drawn. */
  readonly pictureServer: PictureServer | undefined;
  /** Agents write at once instead of at a human pace: for tests. */
  readonly instant: boolean;
  /** Where agents stop until they may go on: for tests that look at them meanwhile. */
  readonly held: { agents: Held };
  /** How many files a new account finds beside the usual ones: for tests and figures. */
  readonly moreFiles: number;
  /** Aborts when the service stops: streams end themselves then. */
  readonly stopping: AbortSignal;
}

/** What Hono's context carries in every handler. */
export interface Env {
  Bindings: HttpBindings;
  Variables: {
    account: Account;
    /** The hash of the request's session token, as `accounts.onSignOut` tells it. */
    session: string;
  };
}
