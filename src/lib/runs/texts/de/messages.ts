import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/messages.ts';

export default translationOf<typeof french>()({
  chat: {
    handedOffBy: 'Übergeben von {{assistant}}',
    commentedOn: 'Zu «{{title}}»',
    messageMore: 'Alles anzeigen',
    messageLess: 'Weniger anzeigen',
    messagePending: 'Wird gesendet',
    copyMessage: 'Nachricht kopieren',
    copyAnswer: 'Antwort kopieren',
    inspectRunHint: 'Ansehen, wie diese Antwort entstand',
    previousAnswer: 'Vorherige Antwort',
    nextAnswer: 'Nächste Antwort',
    answerVariantLabel: 'Antwort {{index}} von {{total}}',
    unreadableRow: 'Dieser Teil der Unterhaltung kann nicht angezeigt werden.',
    mutation: {
      changed: 'Geändert:',
      undone: 'Änderung rückgängig gemacht:',
      document: 'ein Dokument',
      version: 'Version {{n}}',
    },
    chip: {
      building: 'In Vorbereitung',
      failed: 'Fehlgeschlagen',
      ready: 'Bereit',
      site: 'Website',
      file: 'Datei',
      artifact: 'Dokument',
    },
    question: { answered: 'Antwort: {{answer}}' },
    relaunchQuestion: 'Einen Agenten noch einmal damit beauftragen',
  },
  media: {
    readAloud: 'Vorlesen',
    stopReading: 'Vorlesen stoppen',
  },
  memory: {
    line: {
      offThread: 'In dieser Unterhaltung ist das Gedächtnis ausgeschaltet.',
      offPerson: 'Das Gedächtnis ist ausgeschaltet.',
      openSettings: 'Gedächtnis-Einstellungen',
      used: '{{n:Verwendete Erinnerung|Verwendete Erinnerungen}}:',
      kept: 'Für andere Unterhaltungen gemerkt:',
      gone: 'eine Erinnerung, die seither gelöscht wurde',
    },
  },
});
