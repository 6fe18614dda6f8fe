import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/seeds.ts';

export default translationOf<typeof french>()({
  scheduler: {
    seedMailWatchName: 'Posta da leggere',
    seedMailWatchObjective:
      'Segnalami le nuove e-mail in «{{mailbox}}» che qualcuno mi ha scritto.',
  },
  exampleTask: {
    mailMorning: {
      name: 'La posta del mattino',
      objective:
        'Riassumi le nuove e-mail in «{{mailbox}}», prepara le risposte a chi mi ha scritto e archivia le newsletter nelle cartelle consentite.',
    },
    cardsToday: {
      name: 'Le carte del giorno',
      objective: 'Dimmi quali carte aspettano oggi, per mazzo, e quanti minuti richiedono.',
    },
    dayAhead: {
      name: 'La giornata che viene',
      objective:
        'Dimmi che cosa chiede la giornata: carte, verifiche e obiettivi, prima quello che è in ritardo.',
    },
    yesterday: {
      name: 'Che cosa è successo ieri',
      objective: 'Ricordami le conversazioni di ieri, e i documenti nuovi o modificati.',
    },
    projectWeek: {
      name: 'La settimana di «{{project}}»',
      objective:
        'Riassumi la settimana del progetto «{{project}}»: le conversazioni, e i documenti nuovi o modificati.',
    },
    goalsWeek: {
      name: 'A che punto sono i miei obiettivi',
      objective: 'Dimmi a che punto sono con ogni parte dei miei obiettivi.',
    },
    missedCards: {
      name: 'Le carte sbagliate',
      objective:
        'Raccogli in un documento le carte sbagliate negli ultimi sette giorni, con le risposte.',
    },
    revisionMonth: {
      name: 'Un mese di ripasso',
      objective:
        'Confronta i miei ultimi 30 giorni di ripasso con i 30 precedenti: le risposte, e quanto ho ricordato.',
    },
    oldDocuments: {
      name: 'Fare ordine',
      objective:
        'Elenca i documenti della mia biblioteca che nessuno modifica da tre mesi, per metterne via qualcuno.',
    },
    quietProjects: {
      name: 'I progetti fermi',
      objective: 'Dimmi in quali progetti non succede niente da un mese.',
    },
    oldFind: {
      name: 'Una riscoperta',
      objective: 'Estrai a sorte un vecchio documento dalla mia biblioteca.',
    },
    threeQuestions: {
      name: 'Tre domande',
      objective:
        'Metti in un documento tre domande estratte a sorte dalle mie carte, con le risposte alla fine.',
    },
    oneThing: {
      name: 'Una cosa sola',
      objective: 'Estrai a sorte una cosa della mia giornata, da fare adesso.',
    },
    projectNews: {
      name: 'Novità in «{{project}}»?',
      objective: 'Segnalami i documenti nuovi o modificati del progetto «{{project}}».',
    },
    quietDecks: {
      name: 'I mazzi dimenticati',
      objective: 'Segnalami i mazzi con carte che aspettano, e che non ripasso da due settimane.',
    },
    lateSteps: {
      name: 'Le tappe in ritardo',
      objective: 'Segnalami le tappe dei miei obiettivi la cui data è passata.',
    },
  },
});
