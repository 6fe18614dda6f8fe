import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import { preloadFonts } from '@dovrane/ui/styles/preloadFonts.ts';
import { redirect, type LoadEvent } from '@sveltejs/kit';
import type { Component, Snippet } from 'svelte';
import { get } from 'svelte/store';
import { accountRead } from '#lib/bridge/access/accountReads.ts';
import { profile } from '#lib/bridge/account/accountStores.ts';
import type { SessionAnswer } from '#lib/bridge/api/sessionAnswer.ts';
import { ensureCloudSessionBus } from '#lib/bridge/live/cloudSession.svelte.ts';
import { isOnboarded } from '#lib/bridge/settings/configStore.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_I18N, DEP_SITES, DEP_VERTICALS } from '#lib/core/loadKeys.ts';
import { isDesktop, isWeb } from '#lib/core/platform.ts';
import {
  isPublicPath,
  onboardingHref,
  onboardingPath,
  signInHref,
} from '#lib/core/routes/signIn.ts';
import { loadDictionary } from '#lib/core/texts/lookup.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { areas } from '../../areas.ts';
import { readLostEdits, type LostEdit } from '../lostEdits/lostEdit.ts';
import { claimTab } from './claimTab.ts';
import { inTime } from './inTime.ts';
import { isSignedIn } from './isSignedIn.ts';
import { readSettings } from './readSettings.ts';
import { readShellData, seedShellStores, type ShellAnswers } from './shellData.ts';

export type RootLayoutData = ShellAnswers & {
  /** Who is signed in; null when the page knows already, or while nobody answers. */
  session: SessionAnswer | null;
  lostEdits: LostEdit[];
  /** The frame around the pages of a signed-in person, which nobody else has to load. */
  framedPage: Component<{ lostEdits: readonly LostEdit[]; children: Snippet }> | null;
};

/**
 * What every page needs before it is drawn. All of it is asked for at once, and the page stands
 * without any of it but its texts: what fails is asked for again, and what is late is taken when it
 * comes. A signed-out person is sent to sign in, and comes back to the address that they asked for.
 */
export async function rootLayoutLoad({
  url,
  fetch,
  depends,
  untrack,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends' | 'untrack'>): Promise<RootLayoutData> {
  depends(DEP_I18N, DEP_VERTICALS, DEP_SITES);
  await bridgeReady;

  const isOpen = untrack(() => isPublicPath(url.pathname));
  const signedIn = await isSignedIn();
  if (isOpen || !signedIn) {
    // Reading the address makes the next one run this load again: it may be open to fewer people.
    const { pathname } = url;
    const isSplash = isWeb && pathname === '/';
    if (!isOpen && !isSplash) leaveForSignIn(url);
    await installTexts();
    preloadFonts();
    return { ...(await readShellData(null)), session: null, lostEdits: [], framedPage: null };
  }

  // The session comes first: live events go on from where it was read, so none is missed.
  const account = profile.known ? null : inTime(accountRead(), ({ res }) => res && welcome(res));
  // Sooner, on a slow connection, they would hold back what the page asks for.
  void Promise.resolve(account).then(preloadFonts);
  ensureCloudSessionBus();
  const bridge = loadBridge(fetch);
  // What the page is there for goes before what stands around it.
  if (account) await readAhead(untrack(() => new URL(url)));
  const [answer, answers, lostEdits, framedPage, settingsRead] = await Promise.all([
    account,
    readShellData(bridge),
    isDesktop ? readLostEdits(bridge) : [],
    import('../FramedPage.svelte'),
    inTime(readSettings()),
    installTexts(),
  ]);
  // The service takes the marker away when it no longer knows the session.
  if (!(await isSignedIn())) untrack(() => leaveForSignIn(url));
  if (answer?.res) {
    claimTab(answer.res.user.userId);
    // Only as the page starts: nobody is taken away from what they are doing.
    if (settingsRead && !get(isOnboarded)) untrack(() => leadThroughOnboarding(url));
  }
  return {
    ...answers,
    lostEdits,
    framedPage: framedPage.default,
    session: answer?.res ?? null,
  };
}

async function readAhead(url: URL): Promise<void> {
  try {
    for (const { readsAhead } of areas) (await readsAhead?.())?.(url);
  } catch {
    // The page asks for itself once it is there.
  }
}

/** For somebody whose page stands already. */
function welcome(session: SessionAnswer): void {
  claimTab(session.user.userId);
  seedShellStores(session, null);
}

async function installTexts(): Promise<void> {
  const locale = currentLocale();
  const dictionary = await loadDictionary(locale);
  if (dictionary) installDictionary(locale, dictionary);
}

function leaveForSignIn(url: URL): never {
  redirect(307, signInHref(returnPathOf(url)));
}

function leadThroughOnboarding(url: URL): void {
  if (url.pathname !== onboardingPath) redirect(307, onboardingHref(returnPathOf(url)));
}

function returnPathOf({ pathname, search }: URL): string {
  // Loads may not read the hash; the address bar has it when the page itself is being opened.
  const hash = location.pathname === pathname ? location.hash : '';
  return pathname + search + hash;
}
