import { accessSync, constants, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { createAdaptorServer, type ServerType } from '@hono/node-server';
import { Hono } from 'hono';
import { routePath } from 'hono/route';
import { WebSocketServer } from 'ws';
import type { HandedIn } from './area/area.ts';
import { areas } from './areas.ts';
import { accountMigrations, openAccounts } from './common/accounts.ts';
import { serveBuiltClient } from './common/builtClient.ts';
import { createClock } from './common/clock.ts';
import { sweepContents } from './common/contents.ts';
import { dataFaultOf } from './common/dataFaults.ts';
import { DatabaseRefused, openDatabase } from './common/database.ts';
import { mountChannels } from './common/endpoints.ts';
import { eventMigrations, openEventLog } from './common/events.ts';
import { mountTestRelay } from './collab/testRelay.ts';
import { mountFaults } from './common/faults.ts';
import { ownPagesOnly, securityHeaders } from './common/guards.ts';
import { recordMigrations } from './common/records.ts';
import { notFound, problem, refuse } from './common/refusal.ts';
import type { Env, Service } from './common/service.ts';
import { openTimetable, timetableMigrations } from './common/timetable.ts';
import { signedInOnly, tellRefusedSockets } from './common/session.ts';
import { mountCoursePage } from './decks/coursePage.ts';
import { openPictureServer, type PictureServerOptions } from './graphics/pictureServer.ts';
import { openModelServer, type ModelOptions } from './model/modelServer.ts';
import { openSpeechServer, type SpeechServerOptions } from './speech/speechServer.ts';

export interface StartOptions {
  /** 0 takes any free one. */
  port: number;
  /** The data folder; made when it is missing. */
  data: string;
  /** Where the built client lies. */
  client?: string;
  /** The language model behind the agents; without one they follow examples. */
  model?: ModelOptions | undefined;
  /** The server that writes speech down; without one no microphone is offered. */
  speechServer?: SpeechServerOptions | undefined;
  /** The server that makes pictures of words; without one they are drawn. */
  pictureServer?: PictureServerOptions | undefined;
  /** Agents write at once instead of at a human pace. */
  instant?: boolean;
  /** How many more files a new account finds in its library. */
  moreFiles?: number;
  /** Opens the addresses under /test, with which tests cause failures and move the clock. */
  faults?: boolean;
}

export interface RunningService {
  /** `http://localhost:4600` */
  address: string;
  service: Service;
  /** Ends every request and stream, then closes the database. */
  stop(): Promise<void>;
}

/** The service cannot start, and nothing was changed; the message is one sentence for the person. */
export class StartRefused extends Error {
  override name = 'StartRefused';
}

export async function startService(options: StartOptions): Promise<RunningService> {
  const app = new Hono<Env>();
  const sockets = new WebSocketServer({ noServer: true });
  const server = createAdaptorServer({
    fetch: app.fetch,
    overrideGlobalObjects: false,
    websocket: { server: sockets },
  });
  // The port comes first: whoever starts a second service by mistake must not touch the data.
  const port = await listen(server, options.port);
  const stopping = new AbortController();
  let service: Service;
  try {
    service = openAreas(options, stopping.signal);
  } catch (error) {
    server.close();
    const why = error instanceof DatabaseRefused ? error.message : dataFaultOf(error, options.data);
    throw why === undefined ? error : new StartRefused(why);
  }
  mount(app, service, options);
  const timetable = openTimetable(service);

  return {
    address: `http://localhost:${port}`,
    service,
    async stop() {
      stopping.abort();
      timetable.stop();
      await close(server, sockets);
      for (const area of service.handedIn) await area.stop?.();
      service.database.close();
    },
  };
}

const BUILT_CLIENT = join(import.meta.dirname, '..', 'build');

function openAreas(
  {
    data,
    client = BUILT_CLIENT,
    model,
    speechServer,
    pictureServer,
    instant = false,
    moreFiles = 0,
  }: StartOptions,
  stopping: AbortSignal,
): Service {
  makeFolder(data);
  const migrations = areas.flatMap((area) => area.migrations ?? []);
  const database = openDatabase(join(data, 'dovrane.sqlite'), [
    accountMigrations,
    eventMigrations,
    recordMigrations,
    timetableMigrations,
    ...migrations,
  ]);
  const clock = createClock();
  const handedIn: HandedIn[] = [];
  const service: Service = {
    clock,
    database,
    events: openEventLog(database, clock),
    accounts: openAccounts(database, clock, (account) => {
      for (const area of handedIn) area.welcome?.(service, account);
    }),
    handedIn,
    folder: data,
    client,
    model: model && openModelServer(model),
    speechServer: speechServer && openSpeechServer(speechServer),
    pictureServer: pictureServer && openPictureServer(pictureServer),
    instant,
    held: { agents: 'nothing' },
    moreFiles,
    stopping,
  };
  for (const area of areas) handedIn.push(area, area.open?.(service) ?? {});
  sweepContents(service);
  // Pages name the model from their start.
  void service.model?.probe();
  return service;
}

function makeFolder(folder: string): void {
  try {
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK);
  } catch {
    throw new StartRefused(`The data folder ${folder} cannot be written.`);
  }
}

/** What comes first sees every request that reaches what comes after it. */
function mount(app: Hono<Env>, service: Service, { faults = false }: StartOptions): void {
  app.use(securityHeaders, ownPagesOnly, tellRefusedSockets);
  if (faults) {
    mountFaults(app, service);
    mountTestRelay(app, service);
    mountCoursePage(app);
  }
  for (const area of service.handedIn) area.publicRoutes?.(app, service);
  app.use('/v1/*', signedInOnly(service.accounts), async (c, next) => {
    await next();
    if (!c.res.headers.has('Cache-Control')) c.header('Cache-Control', 'private, no-cache');
  });
  for (const area of service.handedIn) area.routes?.(app, service);
  mountChannels(
    app,
    service,
    service.handedIn.flatMap((area) => area.channels ?? []),
  );
  serveBuiltClient(app, service.client);
  app.notFound((c) => problem(c, notFound('address')));
  app.onError((error, c) => {
    const why = dataFaultOf(error, service.folder);
    // Not the address itself: what stands in place of `:token` opens doors.
    console.error(`${c.req.method} ${routePath(c)} failed:`, why ?? error);
    return problem(c, refuse(500, why ?? 'The service failed; its window says more.'));
  });
}

function listen(server: ServerType, port: number): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', (error) => {
      const taken = 'code' in error && error.code === 'EADDRINUSE';
      const why = taken ? 'is already in use' : `cannot be opened (${error.message})`;
      reject(new StartRefused(`Port ${port} ${why}.`));
    });
    server.listen(port, '127.0.0.1', () => {
      const address = server.address();
      resolve(typeof address === 'object' && address ? address.port : port);
    });
  });
}

/** Requests under way get this long to end. */
const GRACE_MS = 2000;

async function close(server: ServerType, sockets: WebSocketServer): Promise<void> {
  const closed = new Promise((resolve) => server.close(resolve));
  for (const socket of sockets.clients) socket.close(1001);
  // A browser keeps a connection whose stream has just ended; it would hold the service up.
  const idle = setInterval(() => {
    if ('closeIdleConnections' in server) server.closeIdleConnections();
  }, 50);
  const cut = setTimeout(() => {
    for (const socket of sockets.clients) socket.terminate();
    if ('closeAllConnections' in server) server.closeAllConnections();
  }, GRACE_MS);
  await closed;
  clearInterval(idle);
  clearTimeout(cut);
}
