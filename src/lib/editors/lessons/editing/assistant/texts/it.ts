import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonAssistant: {
    assistantFlow: 'Che cosa posso scrivere per te?',
    assistantHint: 'Chiedi per esempio delle domande su questa sezione, o un testo più semplice.',
    assistantAsk: 'Chiedi all’assistente',
    assistantOffline: 'L’assistente non è disponibile',
    assistantEmptyReply: 'Fatto, senza nulla da aggiungere.',
    assistantFailed: '(errore dell’assistente)',
    send: 'Invia',
    conversation: 'Apri la conversazione',
    asks: 'L’assistente aspetta la tua risposta nella conversazione.',
    writing: 'L’assistente è al lavoro…',
  },
});
