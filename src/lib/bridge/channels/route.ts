import type { ApiResult } from '../api/apiResult.ts';
import type { BridgeEnvelope } from '../failures/envelope.ts';
import { fillAddress } from './address.ts';
import type { ProfileSettings } from './profileSchema.ts';

export type HttpMethod = 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE';

/** Handed to every member of a row that builds a request or shapes an answer. */
export interface RouteContext {
  /** The name of the page's time zone, or null when nobody knows it. */
  zone(): string | null;
  assistantId?: string;
  /** Takes over the synced settings that were read; answers what counts of them. */
  keepProfileSettings?(read: ProfileSettings): Readonly<ProfileSettings>;
}

/** What a row may say beside its method and address; each member is optional. */
export interface RouteOptions<Payload, Answer> {
  /** The members that fill the address, when the payload names them otherwise. */
  params?(payload: Payload, context: RouteContext): Record<string, unknown>;
  /** The whole path, for the few channels whose payload carries it. */
  path?(payload: Payload, context: RouteContext): string;
  query?(payload: Payload, context: RouteContext): Record<string, unknown> | undefined;
  body?(payload: Payload, context: RouteContext): unknown;
  headers?(payload: Payload, context: RouteContext): Record<string, string> | undefined;
  /** Whether the request may outlive the page. */
  keepalive?(payload: Payload): boolean;
  bytes?(payload: Payload): BufferSource | undefined;
  anonymous?: boolean;
  timeoutMs?: number;
  /** Full control: sees failures as well as successes, and nothing else of the row counts. */
  map?(result: ApiResult<Answer>, payload: Payload, context: RouteContext): unknown;
  notFoundAsNull?: boolean;
  enveloped?: boolean;
  transform?(answer: Answer, payload: Payload, context: RouteContext): unknown;
}

/** The row of a channel that one request to the service answers, as `invokeRoute` reads it. */
export interface RouteEntry<Payload = never, Answer = never> extends RouteOptions<Payload, Answer> {
  method: HttpMethod;
  /** The pattern on which the service matches: `/v1/thread/:threadId/messages`. */
  address: string;
  path(payload: Payload, context: RouteContext): string;
}

/** A row as the mechanism reads it: what it takes and answers is known to its callers alone. */
export type AnyRoute = RouteEntry<unknown, unknown>;

/** What a channel takes and gives, carried along for `PayloadOf` and `ResultOf`; never a value. */
export interface ChannelTypes<Payload, Result> {
  types?: { payload: Payload; result: Result };
}

/** The same of a row, with what the service answers, for `AnswerOf`. */
interface RouteTypes<Payload, Answer, Result> {
  types?: { payload: Payload; answer: Answer; result: Result };
}

type Shaped<Answer, Options> = Options extends { transform: (...input: never[]) => infer Result }
  ? Awaited<Result>
  : Answer;

type Result<Answer, Options> = Options extends { map: (...input: never[]) => infer Mapped }
  ? Awaited<Mapped>
  : Options extends { enveloped: true }
    ? BridgeEnvelope<Shaped<Answer, Options>>
    : Options extends { notFoundAsNull: true }
      ? Shaped<Answer, Options> | null
      : Shaped<Answer, Options>;

/** Asks for `params` or `path` where the payload lacks a name that the address needs. */
type Addressed<Payload, Address extends string> = [
  Exclude<AddressParams<Address>, keyof Payload>,
] extends [never]
  ? unknown
  : { params: unknown } | { path: unknown };

/**
 * Declares a channel: `route<Payload, Answer>()({ method, address, … })`. The payload is what pages
 * pass, the answer what the service gives; what pages get follows from `map`, `transform`,
 * `enveloped` and `notFoundAsNull`.
 */
export function route<Payload, Answer>() {
  return <const Address extends string, const Options extends RouteOptions<Payload, Answer>>(
    entry: { method: HttpMethod; address: Address } & Options & Addressed<Payload, Address>,
  ): RouteEntry<Payload, Answer> & { address: Address } & RouteTypes<
      Payload,
      Answer,
      Result<Answer, Options>
    > => ({
    path: (payload, context) =>
      fillAddress(entry.address, entry.params?.(payload, context) ?? asRecord(payload)),
    ...entry,
  });
}

export type PayloadOf<Channel> = Channel extends { types?: { payload: infer Payload } }
  ? Payload
  : never;
export type AnswerOf<Row> = Row extends { types?: { answer: infer Answer } } ? Answer : never;
export type ResultOf<Channel> = Channel extends { types?: { result: infer Outcome } }
  ? Outcome
  : never;

/** The names that an address pattern asks for: `threadId` of `/v1/thread/:threadId/messages`. */
export type AddressParams<Address extends string> =
  Address extends `${string}:${infer Name}/${infer Rest}`
    ? BareName<Name> | AddressParams<`/${Rest}`>
    : Address extends `${string}:${infer Name}`
      ? BareName<Name>
      : never;

type BareName<Name extends string> = Name extends `${infer Bare}{${string}}` ? Bare : Name;

function asRecord(payload: unknown): Record<string, unknown> {
  return typeof payload === 'object' ? { ...payload } : {};
}
