import { toHex } from './hex.ts';

/** The W3C trace context that ties a page's requests to the request that brought the page. */
export interface TraceContext {
  traceId: string;
  parentId: string;
  flags: string;
}

let pageContext: TraceContext | undefined;

/** The `traceparent` of one request: a child of the page's context. */
export function newTraceparent(): string {
  const { traceId, flags } = contextOfPage();
  return `00-${traceId}-${randomId(8)}-${flags}`;
}

/** Reads a `traceparent` value; nothing when it is malformed. */
export function parseTraceparent(value: string | null | undefined): TraceContext | undefined {
  const found = /^([0-9a-f]{2})-([0-9a-f]{32})-([0-9a-f]{16})-([0-9a-f]{2})(-.*)?$/s.exec(
    value ?? '',
  );
  const [, version, traceId = '', parentId = '', flags = '', more] = found ?? [];
  if (!found || version === 'ff' || (version === '00' && more !== undefined)) return undefined;
  if (isZero(traceId) || isZero(parentId)) return undefined;
  return { traceId, parentId, flags };
}

function contextOfPage(): TraceContext {
  if (pageContext) return pageContext;
  const fresh = { traceId: randomId(16), parentId: randomId(8), flags: '01' };
  if (typeof document === 'undefined') return fresh;
  const meta = document.querySelector<HTMLMetaElement>('meta[name="traceparent"]');
  pageContext = parseTraceparent(meta?.content) ?? fresh;
  return pageContext;
}

function randomId(bytes: number): string {
  for (;;) {
    const id = toHex(crypto.getRandomValues(new Uint8Array(bytes)));
    if (!isZero(id)) return id;
  }
}

function isZero(id: string): boolean {
  return /^0*$/.test(id);
}
