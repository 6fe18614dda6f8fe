import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonAssistant: {
    assistantFlow: 'Was kann ich für Sie schreiben?',
    assistantHint:
      'Fragen Sie zum Beispiel nach Fragen zu diesem Abschnitt oder nach einem einfacheren Text.',
    assistantAsk: 'Den Assistenten fragen',
    assistantOffline: 'Der Assistent ist nicht verfügbar',
    assistantEmptyReply: 'Erledigt, ohne weitere Worte.',
    assistantFailed: '(Fehler des Assistenten)',
    send: 'Senden',
    conversation: 'Unterhaltung öffnen',
    asks: 'Der Assistent wartet in der Unterhaltung auf Ihre Antwort.',
    writing: 'Der Assistent arbeitet…',
  },
});
