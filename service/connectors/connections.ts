import * as v from 'valibot';
import {
  CONNECTOR_FAULTS,
  type ConnectorFault,
  type StandingFault,
} from '#lib/bridge/wire/connectors.ts';
import type { Stored } from '../common/records.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import type { Seal } from '../settings/seal.ts';
import { connectors, nameFor, providerFor, type Connector, type Offered } from './connectors.ts';
import { listTools } from './listTools.ts';
import { openToolServer, type Access, type ToolServer } from './toolServer.ts';

const MOST_CONNECTORS = 50;
/** Whoever looks at the list again within this time reads what was known. */
const LOOK_AGAIN_MS = 60_000;

const accessSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ address: v.string(), key: v.nullable(v.string()) }),
);

/** The servers of tools that people have connected. Each has one session there while the service runs. */
export class Connections {
  readonly #service: Service;
  readonly #seal: Seal;
  readonly #servers = new Map<string, ToolServer>();
  readonly #lookedAt = new Map<string, number>();

  constructor(service: Service, seal: Seal) {
    this.#service = service;
    this.#seal = seal;
  }

  /** The first one first. */
  list(accountId: string): Stored<Connector>[] {
    const all = connectors.all(this.#service, accountId);
    return all.toSorted((one, other) => one.createdAt - other.createdAt);
  }

  /** For one that is connected already, the key takes the place of the other. */
  async connect(accountId: string, { address, key }: Access): Promise<Stored<Connector> | Refusal> {
    const url = readAddress(address);
    if (!url) return refuseFor('address');
    // A network error would print the header that it stands in.
    if (key !== null && !/^[\x21-\x7e]{1,4096}$/.test(key)) return refuseFor('key');
    const access = { address: this.#wholeAddress(accountId, url), key };
    const server = openToolServer(access);
    const listed = await listTools(server, this.#service.stopping);
    const kept = listed.ok
      ? this.#keep(accountId, access, listed.name, listed.tools)
      : refuseFor(listed.fault);
    if (!kept.ok) {
      server.end();
      return kept;
    }
    this.#forget(kept.id);
    this.#servers.set(kept.id, server);
    this.#lookedAt.set(kept.id, performance.now());
    return kept;
  }

  disconnect(accountId: string, id: string): Stored<Connector> | Refusal {
    const removed = connectors.remove(this.#service, accountId, id);
    if (removed.ok) this.#forget(id);
    return removed;
  }

  serverOf({ id, data }: Stored<Connector>): ToolServer {
    const server = this.#servers.get(id) ?? openToolServer(this.#accessOf(data));
    this.#servers.set(id, server);
    return server;
  }

  /** Asks again what tools there are, unless that was a moment ago, and keeps what is different. */
  async lookAt(accountId: string, connector: Stored<Connector>): Promise<void> {
    const { id } = connector;
    const now = performance.now();
    if (now - (this.#lookedAt.get(id) ?? Number.NEGATIVE_INFINITY) < LOOK_AGAIN_MS) return;
    this.#lookedAt.set(id, now);
    const listed = await listTools(this.serverOf(connector), this.#service.stopping);
    if (this.#service.stopping.aborted) return;
    if (listed.ok) this.note(accountId, id, null, listed.tools);
    else this.note(accountId, id, listed.fault);
  }

  /** Keeps what is wrong with one, or that nothing is. */
  note(accountId: string, id: string, fault: StandingFault | null, tools?: Offered[]): void {
    this.#service.database.transaction(() => {
      const known = connectors.find(this.#service, accountId, id)?.data;
      if (!known) return;
      const noted = { ...known, fault, tools: tools ?? known.tools };
      if (JSON.stringify(noted) === JSON.stringify(known)) return;
      connectors.change(this.#service, accountId, id, () => noted);
    });
  }

  end(): void {
    for (const server of this.#servers.values()) server.end();
  }

  /** Pages know an address only without what comes after its question mark. */
  #wholeAddress(accountId: string, { href, search }: URL): string {
    const known = this.list(accountId).find(({ data }) => data.address === href);
    return known && search === '' ? this.#accessOf(known.data).address : href;
  }

  #keep(accountId: string, access: Access, called: string, tools: Offered[]) {
    const service = this.#service;
    const { origin, pathname } = new URL(access.address);
    const locked = this.#seal.lock(JSON.stringify(access));
    const news = { address: origin + pathname, locked, fault: null, tools };
    return service.database.transaction(() => {
      const all = connectors.all(service, accountId);
      const known = all.find(({ data }) => this.#accessOf(data).address === access.address);
      if (known) {
        return connectors.change(service, accountId, known.id, (data) => ({ ...data, ...news }));
      }
      if (all.length >= MOST_CONNECTORS) return refuseFor('tooMany');
      const groups = service.handedIn.flatMap(({ toolGroup }) => toolGroup?.name ?? []);
      const name = nameFor(called, [...groups, ...all.map(({ data }) => data.name)]);
      const providers = all.map(({ data }) => data.provider);
      const provider = providerFor(name, providers);
      return connectors.create(service, accountId, { provider, name, ...news });
    });
  }

  #accessOf({ locked, address }: Connector): Access {
    try {
      return v.parse(accessSchema, this.#seal.open(locked));
    } catch {
      // The seal is another one than it was: the person has to give the key again.
      return { address, key: null };
    }
  }

  #forget(id: string): void {
    this.#servers.get(id)?.end();
    this.#servers.delete(id);
    this.#lookedAt.delete(id);
  }
}

const refuseFor = (fault: ConnectorFault): Refusal =>
  refuse(422, 'This server of tools cannot be connected.', { reason: CONNECTOR_FAULTS[fault] });

/** Undefined for anything else, and where a password stands in it, which would be shown. */
function readAddress(given: string): URL | undefined {
  const url = URL.parse(given.trim());
  if (!url || !/^https?:$/.test(url.protocol) || url.username || url.password) return undefined;
  url.hash = '';
  return url;
}
