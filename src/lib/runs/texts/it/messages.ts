import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/messages.ts';

export default translationOf<typeof french>()({
  chat: {
    handedOffBy: 'Passato da {{assistant}}',
    commentedOn: 'Su «{{title}}»',
    messageMore: 'Mostra tutto',
    messageLess: 'Mostra meno',
    messagePending: 'Invio in corso',
    copyMessage: 'Copia il messaggio',
    copyAnswer: 'Copia la risposta',
    inspectRunHint: 'Guarda come è nata questa risposta',
    previousAnswer: 'Risposta precedente',
    nextAnswer: 'Risposta successiva',
    answerVariantLabel: 'Risposta {{index}} di {{total}}',
    unreadableRow: 'Questa parte della conversazione non può essere mostrata.',
    mutation: {
      changed: 'Ha modificato',
      undone: 'Modifica annullata:',
      document: 'un documento',
      version: 'versione {{n}}',
    },
    chip: {
      building: 'In preparazione',
      failed: 'Non riuscito',
      ready: 'Pronto',
      site: 'Sito',
      file: 'File',
      artifact: 'Documento',
    },
    question: { answered: 'Risposta: {{answer}}' },
    relaunchQuestion: 'Affida di nuovo questa richiesta a un agente',
  },
  media: {
    readAloud: 'Leggi ad alta voce',
    stopReading: 'Ferma la lettura',
  },
  memory: {
    line: {
      offThread: 'In questa conversazione la memoria è disattivata.',
      offPerson: 'La memoria è disattivata.',
      openSettings: 'Impostazioni della memoria',
      used: '{{n:Ricordo usato|Ricordi usati}}:',
      kept: 'Ricordato per altre conversazioni:',
      gone: 'un ricordo cancellato nel frattempo',
    },
  },
});
