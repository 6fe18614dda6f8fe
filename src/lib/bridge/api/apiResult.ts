/** The kinds of failure that the API client tells apart. */
export type ApiFailureKind =
  | 'network'
  | 'not_configured'
  | 'validation'
  | 'client_too_old'
  | 'unauthorized'
  | 'sign_in_failed'
  | 'payment_required'
  | 'forbidden'
  | 'not_found'
  | 'conflict'
  | 'gone'
  | 'precondition_failed'
  | 'rate_limited'
  | 'server';

export interface ApiFailure {
  kind: ApiFailureKind;
  message: string;
  /** The service's problem record; callers read its `reason`, `subjects`, `status` and `id`. */
  details?: unknown;
  retryAfterSeconds?: number;
  /** The HTTP status as answered; only with the kind "server". */
  status?: number;
}

/** What callers may read of an answer's headers. */
export const KEPT_HEADERS = [
  'etag',
  'link',
  'cache-control',
  'retry-after',
  'total-count',
  'content-range',
] as const;
export type KeptHeaders = Partial<Record<(typeof KEPT_HEADERS)[number], string>>;

export interface ApiSuccess<Answer> {
  res: Answer;
  status: number;
  headers?: KeptHeaders;
  err?: undefined;
}

/** What every request of the API client resolves to; it never rejects. */
export type ApiResult<Answer> = ApiSuccess<Answer> | ApiRefusal;

export interface ApiRefusal {
  err: ApiFailure;
  res?: undefined;
  status?: undefined;
  headers?: undefined;
}
