import { page } from '$app/state';
import { signoutHref } from '@dovrane/ui';
import { startHref, threadIdOf } from '#lib/core/routes/threads.ts';
import { effectiveTheme } from '#lib/core/theme.svelte.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { answersQuery, type OfferSource, type PaletteOffer } from '#lib/loading/paletteSources.ts';
import { titleOfThread } from '#lib/threads/unlistedThreads.svelte.ts';
import { saveThemeChoice } from '../frame/appearance.ts';
import { mainMenu } from '../frame/navigation.ts';
import { threadPageActions } from '../frame/threadPageActions.ts';

/** What can be done from every page, and the places of the main menu. */
export const shellOffers: OfferSource = (query) => {
  // What is seldom wanted would only stand in the way of the rest.
  const offers = query === '' ? usual() : [...usual(), ...actsOfPage(), ...further()];
  return offers.filter(({ label, detail }) => answersQuery(query, label, detail));
};

function usual(): PaletteOffer[] {
  return [
    { id: 'new', group: 'act', label: translate('sidebar.newThread'), href: startHref(null) },
    { id: 'home', group: 'go', label: translate('start.home'), href: '/' },
    ...mainMenu()
      .flatMap(({ entries }) => entries)
      .map(({ path, labelKey }) => ({
        id: `go:${path}`,
        group: 'go' as const,
        label: translate(labelKey),
        href: path,
      })),
  ];
}

function actsOfPage(): PaletteOffer[] {
  const threadId = threadIdOf(page.url);
  if (threadId === null) return [];
  return threadPageActions(threadId, page.url)
    .filter(({ href }) => href !== startHref(null))
    .map(({ label, href, run }, index) => ({
      id: `page:${index}`,
      group: 'act',
      label,
      detail: titleOfThread(threadId) || translate('chat.newConversation'),
      ...(href === undefined ? {} : { href }),
      ...(run && { run }),
    }));
}

function further(): PaletteOffer[] {
  const theme = effectiveTheme() === 'light' ? 'dark' : 'light';
  return [
    {
      id: 'theme',
      group: 'act',
      label: translate(theme === 'dark' ? 'settings.switchToDark' : 'settings.switchToLight'),
      run: () => saveThemeChoice(theme),
    },
    {
      id: 'signOut',
      group: 'act',
      label: translate('start.signOut'),
      href: signoutHref(new URL(page.url.href), true),
    },
  ];
}
