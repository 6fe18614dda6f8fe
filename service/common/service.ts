import type { HttpBindings } from '@hono/node-server';
import type { Hono } from 'hono';
import type { Account, Accounts } from './accounts.ts';
import type { Clock } from './clock.ts';
import type { Database, Migrations } from './database.ts';
import type { AnsweredChannel } from './endpoints.ts';
import type { EventLog } from './events.ts';

/** What every area stands on; functions that read or write take it first. */
export interface Service {
  readonly clock: Clock;
  readonly database: Database;
  readonly events: EventLog;
  readonly accounts: Accounts;
  /** The data folder; an area may keep a folder of its own in it. */
  readonly folder: string;
  /** Agents write at once instead of at a human pace: for tests. */
  readonly instant: boolean;
  /** Aborts when the service stops: streams end themselves then. */
  readonly stopping: AbortSignal;
}

/** A folder of the service: what it stores, which channels it answers, and what runs in it. */
export interface Area {
  migrations?: Migrations;
  /** Called once at start, with the database ready. */
  open(service: Service): OpenArea;
}

export interface OpenArea {
  /** Made by `answerChannels`. */
  channels?: readonly AnsweredChannel[];
  /**
   * Addresses that are no plain channel: streams, sockets, pages. Under /v1 the session was checked
   * before, and `c.get('account')` says whose it is; sockets use `upgradeWebSocket`.
   */
  routes?(app: Hono<Env>): void;
  /** Puts something into a new account, in the transaction that makes it. */
  welcome?(account: Account): void;
  /** Requests have ended; the database is still open. */
  stop?(): void | Promise<void>;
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
