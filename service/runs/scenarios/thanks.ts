import type { Scenario } from '../../area/scenario.ts';

/** Thanks, praise and goodbyes. */
export const thanks: Scenario = {
  name: 'thanks',
  title: 'Answers thanks',
  // "Thanks, but make it shorter" wants something, and "Thanks, that helps" doesn't.
  suits: ({ courtesy, plain, asks, orders, changes }) =>
    courtesy === 'thanks' &&
    !(asks || orders || changes || plain.endsWith('?')) &&
    !/^(but|mais|aber|ma|pero|mas)\b/.test(plain),
  aside: true,
  steps: [
    {
      does: 'say',
      words: {
        fr: 'Avec plaisir, et à bientôt !',
        en: 'You’re welcome. See you soon!',
        de: 'Gern geschehen, und bis bald!',
        it: 'Prego, e a presto!',
        es: 'De nada, ¡y hasta pronto!',
        pt: 'De nada, e até breve!',
      },
    },
  ],
};
