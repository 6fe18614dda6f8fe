import type { ApiResult } from '#lib/bridge/api/apiResult.ts';
import { loadFailureOf, type LoadFailure } from './loadFailure.ts';

/** A load that a page can do without. */
export type SettledLoad<Value> =
  | { ok: true; value: Value }
  /** `failure` only when the person is asked to wait; nothing else about it concerns them. */
  | { ok: false; failure?: LoadFailure };

export async function settleLoad<Value>(load: Promise<Value>): Promise<SettledLoad<Value>> {
  try {
    return { ok: true, value: await load };
  } catch (failure) {
    return settledFailure(failure);
  }
}

/** As `settleLoad`, for an answer of the API client. */
export async function settleApiResult<Value>(
  answer: Promise<ApiResult<Value>>,
): Promise<SettledLoad<NonNullable<Value>>> {
  try {
    const { err, res } = await answer;
    return res === undefined || res === null ? settledFailure(err) : { ok: true, value: res };
  } catch (failure) {
    return settledFailure(failure);
  }
}

export function valueOr<Value, Fallback>(
  settled: SettledLoad<Value> | null | undefined,
  fallback: Fallback,
): Value | Fallback {
  return settled?.ok ? settled.value : fallback;
}

function settledFailure(cause: unknown): { ok: false; failure?: LoadFailure } {
  const failure = loadFailureOf(cause);
  return failure.kind === 'rate_limited' ? { ok: false, failure } : { ok: false };
}
