import { isOffline as browserIsOffline, whenOnline } from '#lib/bridge/live/online.ts';

/** The grant to join the room in which an artefact is written together. */
export interface SyncTicket {
  /** Presented to the relay once. */
  ticket: string;
  /** The relay's address. */
  wsBase: string;
  canWrite: boolean;
  canComment: boolean;
  /** In seconds. */
  ticketExpiresIn?: number;
  /** The room's document, where it is not called as the artefact is. */
  doc?: string;
  /** Rises when the room begins anew; writes name it. */
  roomEpoch?: number;
}

export type RoomGrant = Pick<
  SyncTicket,
  'wsBase' | 'canWrite' | 'canComment' | 'doc' | 'roomEpoch'
>;

/** Why there will never be a ticket. */
export type TicketRefusal =
  'absent' | 'engine-outdated' | 'rejected' | 'unauthorized' | 'forbidden';

/** Answered in place of a ticket or a grant once the service has refused an artefact for good. */
export const TICKET_REFUSED: unique symbol = Symbol.for('dovrane.collab.ticket.refused');
export type TicketRefused = typeof TICKET_REFUSED;

export type MintAnswer =
  | { ok: SyncTicket }
  /** Nothing is shared: it is edited here alone. */
  | { noRelay: true }
  | { final: TicketRefusal }
  | { retry: { retryAfterMs?: number } };

export type TicketSource = (artifactId: string) => Promise<MintAnswer>;

/** When tickets were asked for, by all brokers that share it. */
export interface MintBudget {
  stamps: number[];
}

export interface BrokerOptions {
  now?: () => number;
  /** From 0 to 1, without 1. */
  random?: () => number;
  budget?: MintBudget;
  mintsPerMinute?: number;
  isOffline?: () => boolean;
  sleep?: (milliseconds: number) => Promise<void>;
  untilOnline?: () => Promise<void>;
}

export type TicketProvider = () => Promise<string | TicketRefused | null>;

export interface TicketBroker {
  /** What the person may do there; spends no ticket. */
  grant(artifactId: string): Promise<RoomGrant | TicketRefused | null>;
  ticket(artifactId: string): Promise<string | TicketRefused | null>;
  signed(artifactId: string): Promise<(RoomGrant & { ticket: string }) | TicketRefused | null>;
  /** Asked before each connection, since a ticket is good for one. */
  ticketProvider(artifactId: string): TicketProvider;
  refusalOf(artifactId: string): TicketRefusal | null;
  /** Asks anew from then on; without an id for everything, as after a new sign-in. */
  forget(artifactId?: string): void;
  mintsInLastMinute(): number;
}

export const MINT_WINDOW_MS = 60_000;
const MINTS_PER_WINDOW = 12;
const BACKOFF_BASE_MS = 1000;
const BACKOFF_CAP_MS = 30_000;
const LIFETIME_SECONDS = 30;
/** A ticket that is about to end is no good any more. */
const MARGIN_MS = 5000;
const TAKES = 3;

const pageBudget: MintBudget = { stamps: [] };

/** How long to wait after so many failures. */
export function ticketBackoff(failures: number, random: () => number = Math.random): number {
  const step = Math.min(BACKOFF_CAP_MS, BACKOFF_BASE_MS * 2 ** Math.max(0, failures));
  return Math.round(step / 2 + (random() * step) / 2);
}

/** How long until one more may be asked for. */
export function mintBudgetWait(
  stamps: readonly number[],
  now: number,
  limit = 6,
  windowMs = MINT_WINDOW_MS,
): number {
  const recent = stamps.filter((stamp) => stamp > now - windowMs);
  const first = recent[recent.length - limit];
  return first === undefined ? 0 : first + windowMs - now;
}

interface ArtifactState {
  inFlight?: Promise<MintAnswer> | undefined;
  held?: { answer: SyncTicket; at: number; spent: boolean } | undefined;
  final?: TicketRefusal;
  attempt: number;
  nextAllowedAt: number;
}

/**
 * Stands between all rooms of a page and the service: one request at a time for an artefact, not too
 * many for the page, and none after a final refusal.
 */
export function createTicketBroker(
  source: TicketSource,
  options: BrokerOptions = {},
): TicketBroker {
  const {
    now = Date.now,
    random = Math.random,
    budget = pageBudget,
    mintsPerMinute = MINTS_PER_WINDOW,
    isOffline = browserIsOffline,
    sleep = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds)),
    untilOnline = () => new Promise((resolve) => void whenOnline(resolve)),
  } = options;
  const states = new Map<string, ArtifactState>();

  const stateOf = (artifactId: string): ArtifactState => {
    const known = states.get(artifactId);
    if (known) return known;
    const state = { attempt: 0, nextAllowedAt: 0 };
    states.set(artifactId, state);
    return state;
  };

  const fresh = (state: ArtifactState) => {
    const { held } = state;
    if (!held) return undefined;
    const lifetime = (held.answer.ticketExpiresIn ?? LIFETIME_SECONDS) * 1000;
    if (now() - held.at < Math.max(0, lifetime - MARGIN_MS)) return held;
    state.held = undefined;
    return undefined;
  };

  const mint = (artifactId: string, state: ArtifactState): Promise<MintAnswer> => {
    if (state.inFlight) return state.inFlight;
    const running = mintOnce(artifactId, state).finally(() => {
      if (state.inFlight === running) state.inFlight = undefined;
    });
    state.inFlight = running;
    return running;
  };

  const mintOnce = async (artifactId: string, state: ArtifactState): Promise<MintAnswer> => {
    for (;;) {
      if (state.final) return { final: state.final };
      const budgetWait = mintBudgetWait(budget.stamps, now(), mintsPerMinute);
      const wait = Math.max(state.nextAllowedAt - now(), budgetWait);
      if (wait > 0) await sleep(wait);
      else if (isOffline()) await untilOnline();
      else break;
    }
    const at = now();
    budget.stamps = [...budget.stamps.filter((stamp) => stamp > at - MINT_WINDOW_MS), at];
    const answer = await source(artifactId).catch((): MintAnswer => ({ retry: {} }));
    learn(state, answer);
    return answer;
  };

  const learn = (state: ArtifactState, answer: MintAnswer) => {
    if ('retry' in answer) {
      const delay = ticketBackoff(state.attempt, random);
      state.attempt += 1;
      state.nextAllowedAt = now() + Math.max(delay, answer.retry.retryAfterMs ?? 0);
      return;
    }
    state.attempt = 0;
    state.nextAllowedAt = 0;
    state.held = 'ok' in answer ? { answer: answer.ok, at: now(), spent: false } : undefined;
    if ('final' in answer) state.final = answer.final;
  };

  const take = async (artifactId: string): Promise<SyncTicket | TicketRefused | null> => {
    const state = stateOf(artifactId);
    for (let attempt = 0; attempt < TAKES; attempt += 1) {
      if (state.final) return TICKET_REFUSED;
      const held = fresh(state);
      if (held && !held.spent) {
        held.spent = true;
        return held.answer;
      }
      const answer = await mint(artifactId, state);
      if ('final' in answer) return TICKET_REFUSED;
      if (!('ok' in answer)) return null;
    }
    return null;
  };

  const ticket: TicketBroker['ticket'] = async (artifactId) => {
    const taken = await take(artifactId);
    return taken === TICKET_REFUSED || taken === null ? taken : taken.ticket;
  };

  return {
    ticket,
    ticketProvider: (artifactId) => () => ticket(artifactId),
    async signed(artifactId) {
      const taken = await take(artifactId);
      if (taken === TICKET_REFUSED || taken === null) return taken;
      return { ...grantOf(taken), ticket: taken.ticket };
    },
    async grant(artifactId) {
      const state = stateOf(artifactId);
      if (state.final) return TICKET_REFUSED;
      const held = fresh(state);
      if (held) return grantOf(held.answer);
      const answer = await mint(artifactId, state);
      if ('final' in answer) return TICKET_REFUSED;
      return 'ok' in answer ? grantOf(answer.ok) : null;
    },
    refusalOf: (artifactId) => states.get(artifactId)?.final ?? null,
    forget(artifactId) {
      if (artifactId !== undefined) {
        states.delete(artifactId);
        return;
      }
      states.clear();
      budget.stamps = [];
    },
    mintsInLastMinute: () => budget.stamps.filter((at) => at > now() - MINT_WINDOW_MS).length,
  };
}

function grantOf({ wsBase, canWrite, canComment, doc, roomEpoch }: SyncTicket): RoomGrant {
  return {
    wsBase,
    canWrite,
    canComment,
    ...(doc !== undefined && { doc }),
    ...(roomEpoch !== undefined && { roomEpoch }),
  };
}
