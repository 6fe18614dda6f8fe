import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'The agent’s browser',
    giveBack: 'Give back to the agent',
    frameAlt: 'Page of {{host}}. Click in it to act there.',
    waiting: 'The browser hasn’t shown a page yet.',
    typePlaceholder: 'Text to type into the page',
    typeHint: 'Click into a field of the page first.',
    send: 'Type',
    keys: 'Keys',
    notPlayed: 'The page hasn’t reacted yet.',
    note: 'The agent waits while you act, and goes on with the page as you leave it.',
    closed: 'This browser is closed: the agent no longer needs it.',
    failed: 'The page didn’t get that. Try again.',
  },
  purchase: {
    title: 'Buy from {{merchant}}',
    total: 'You pay',
    left: '{{amount}} is left to spend afterwards.',
    approve: 'Buy for {{total}}',
    verify: 'You can look at the merchant’s page before you decide.',
    paymentOnSite: 'The agent pays on the merchant’s page.',
    pageAlt: 'The page of {{host}} as the agent sees it',
    review: 'Opens the page in the agent’s browser, where you can act yourself',
  },
});
