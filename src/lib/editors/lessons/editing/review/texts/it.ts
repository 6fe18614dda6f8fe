import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Aggiunto',
    deleted: 'Eliminato',
    replaced: 'Sostituito',
    parted: 'Diviso',
    notRecorded: 'Ciò che si modifica qui dentro non viene registrato.',
    goto: 'Vai a questa modifica',
    suggest: 'Suggerisci',
    suggested: 'Suggerimento',
    placeGone: 'Il punto di questo suggerimento non esiste più',
    insteadOf: 'Al posto di «{{words}}»',
    putHere: 'Aggiungi qui',
    oneBlock: 'Scegliere parole di un solo paragrafo.',

    discussion: 'Discussione',
    notificationsN: 'Notifiche: {{n}}',
    noMessage: 'Ancora nessun messaggio',
    discussionHint: 'Chi apre questa lezione per scriverla legge ciò che si dice qui.',
    onlyRead: 'Partecipa alla discussione solo chi può scrivere la lezione.',
    message: 'Messaggio',
    writeMessage: 'Scrivi agli altri…',
    send: 'Invia',
  },
});
