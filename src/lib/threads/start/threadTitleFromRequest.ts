export const THREAD_TITLE_MAX = 60;

const CUT = '...';

/** What a thread is called after its first request. */
export function threadTitleFromRequest(request: string): string {
  if (request.length <= THREAD_TITLE_MAX) return request;
  return request.slice(0, THREAD_TITLE_MAX - CUT.length) + CUT;
}
