import type { Words } from '../area/scenario.ts';

/** What the notice says with which a person tries a channel. */
export const TEST_WORDS: Readonly<Record<'title' | 'body', Words>> = {
  title: {
    fr: 'Notification de test',
    en: 'Test notification',
    de: 'Testmitteilung',
    it: 'Notifica di prova',
    es: 'Notificación de prueba',
    pt: 'Notificação de teste',
  },
  body: {
    fr: 'Vos notifications de Dovrane arrivent ainsi.',
    en: 'This is how notifications from Dovrane reach you.',
    de: 'So erreichen Sie Mitteilungen von Dovrane.',
    it: 'Le notifiche di Dovrane ti arrivano così.',
    es: 'Así te llegan las notificaciones de Dovrane.',
    pt: 'É assim que lhe chegam as notificações do Dovrane.',
  },
};
