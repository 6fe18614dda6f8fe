/** A refusal as the file API words it. */
export interface Fault {
  ok: false;
  status: 400 | 401 | 403 | 404 | 409 | 410 | 412 | 423 | 429 | 507;
  code: string;
  /** Says more exactly what stands in the way. */
  inner?: string;
  /** In seconds. */
  retryAfter?: number;
}

export const fault = (
  status: Fault['status'],
  code: string,
  more: Pick<Fault, 'inner' | 'retryAfter'> = {},
): Fault => ({ ok: false, status, code, ...more });

export const NOT_FOUND = fault(404, 'itemNotFound');
