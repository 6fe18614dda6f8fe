import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/** How a platform opens a page that tells a record store what people do there. */
export interface XapiLaunch {
  endpoint: string;
  /** Who learns. */
  actor: Stored;
  registration?: string;
  activityId?: string;
}

/** Nothing when the page was opened in another way. */
export function readXapiLaunch(): XapiLaunch | null {
  if (typeof window === 'undefined') return null;
  const asked = new URLSearchParams(window.location.search);
  const endpoint = asked.get('endpoint');
  const actor = actorIn(asked.get('actor'));
  if (!endpoint || !actor) return null;
  const registration = asked.get('registration');
  const activityId = asked.get('activityId');
  return {
    endpoint,
    actor,
    ...(registration && { registration }),
    ...(activityId && { activityId }),
  };
}

function actorIn(text: string | null): Stored | null {
  try {
    const actor: unknown = JSON.parse(text ?? '');
    return typeof actor === 'object' && actor !== null ? { ...actor } : null;
  } catch {
    return null;
  }
}
