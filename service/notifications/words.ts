import type { Locale } from '#lib/core/texts/locale.ts';

/** What notices say; they reach devices that have no page open to translate them. */
export const NOTICE_WORDS: Record<
  'agentFinished' | 'agentFailed' | 'testTitle' | 'testBody',
  Record<Locale, string>
> = {
  agentFinished: {
    fr: 'L’agent a terminé.',
    en: 'The agent has finished.',
    de: 'Der Agent ist fertig.',
    it: 'L’agente ha finito.',
    es: 'El agente ha terminado.',
    pt: 'O agente terminou.',
  },
  agentFailed: {
    fr: 'L’agent n’a pas pu aller au bout.',
    en: 'The agent couldn’t finish.',
    de: 'Der Agent konnte nicht zu Ende arbeiten.',
    it: 'L’agente non è riuscito a finire.',
    es: 'El agente no ha podido terminar.',
    pt: 'O agente não conseguiu terminar.',
  },
  testTitle: {
    fr: 'Notification de test',
    en: 'Test notification',
    de: 'Testmitteilung',
    it: 'Notifica di prova',
    es: 'Notificación de prueba',
    pt: 'Notificação de teste',
  },
  testBody: {
    fr: 'Vos notifications de Dovrane arrivent ainsi.',
    en: 'This is how notifications from Dovrane reach you.',
    de: 'So erreichen Sie Mitteilungen von Dovrane.',
    it: 'Le notifiche di Dovrane ti arrivano così.',
    es: 'Así te llegan las notificaciones de Dovrane.',
    pt: 'É assim que chegam as notificações do Dovrane.',
  },
};
