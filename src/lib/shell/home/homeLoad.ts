import { redirect, type LoadEvent } from '@sveltejs/kit';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { DEP_START } from '#lib/core/loadKeys.ts';
import { isWeb } from '#lib/core/platform.ts';
import { nextTarget } from '#lib/core/routes/signIn.ts';
import { START_FILES_MAX } from '#lib/core/routes/threads.ts';
import { proposedInTime } from '#lib/threads/proposed.ts';
import type { Start } from '#lib/threads/startFromComposer.svelte.ts';

export interface HomeData {
  /** Only the web build shows the page to somebody who is not: all others are at the sign-in page. */
  signedIn: boolean;
  start: Start;
}

export async function homeLoad({
  url,
  depends,
  parent,
  fetch,
}: Pick<LoadEvent, 'url' | 'depends' | 'parent' | 'fetch'>): Promise<HomeData> {
  depends(DEP_START);
  // Whoever has to sign in first is sent there by the root layout's load.
  await Promise.all([parent(), proposedInTime(fetch)]);
  const target = isWeb ? null : nextTarget(url.searchParams);
  if (target !== null) redirect(307, target);
  return {
    signedIn: !isWeb || createTokenStore().isSignedIn(),
    start: {
      project: url.searchParams.get('project'),
      attach: url.searchParams.get('attach'),
      microsoft: url.searchParams.getAll('microsoft').slice(0, START_FILES_MAX),
    },
  };
}
