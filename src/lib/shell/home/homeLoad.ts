import { redirect, type LoadEvent } from '@sveltejs/kit';
import type { Component } from 'svelte';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { DEP_START } from '#lib/core/loadKeys.ts';
import { isWeb } from '#lib/core/platform.ts';
import { nextTarget } from '#lib/core/routes/signIn.ts';
import type { Start } from '#lib/threads/startFromComposer.svelte.ts';

export interface HomeData {
  /** Only the web build shows the page to somebody who is not: all others are at the sign-in page. */
  signedIn: boolean;
  start: Start;
  /** Null for somebody who is not signed in. */
  startView: Component<{ start: Start }> | null;
}

const loadStartView = () => import('#lib/threads/StartView.svelte');

export async function homeLoad({
  url,
  depends,
  parent,
}: Pick<LoadEvent, 'url' | 'depends' | 'parent'>): Promise<HomeData> {
  depends(DEP_START);
  // The code comes while the root layout asks who is there.
  const view = loadStartView();
  view.catch(() => {}); // Whoever needs it meets the failure below.
  // Whoever has to sign in first is sent there by the root layout's load.
  await parent();
  const target = isWeb ? null : nextTarget(url.searchParams);
  if (target !== null) redirect(307, target);
  const signedIn = !isWeb || createTokenStore().isSignedIn();
  return {
    signedIn,
    start: { project: url.searchParams.get('project'), attach: url.searchParams.get('attach') },
    startView: signedIn ? (await view).default : null,
  };
}
