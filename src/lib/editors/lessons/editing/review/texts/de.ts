import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Hinzugefügt',
    deleted: 'Gelöscht',
    replaced: 'Ersetzt',
    parted: 'Getrennt',
    notRecorded: 'Was hier drin geändert wird, wird nicht aufgezeichnet.',
    goto: 'Zu dieser Änderung',
    suggest: 'Vorschlagen',
    suggested: 'Vorschlag',
    placeGone: 'Die Stelle dieses Vorschlags gibt es nicht mehr',
    insteadOf: 'Anstelle von „{{words}}“',
    putHere: 'Hier einfügen',
    oneBlock: 'Wählen Sie Wörter aus einem einzigen Absatz.',

    discussion: 'Gespräch',
    notificationsN: 'Mitteilungen: {{n}}',
    noMessage: 'Noch keine Nachricht',
    discussionHint: 'Alle, die diese Lektion zum Schreiben öffnen, lesen, was hier steht.',
    onlyRead: 'Am Gespräch nimmt teil, wer die Lektion schreiben darf.',
    message: 'Nachricht',
    writeMessage: 'Den anderen schreiben …',
    send: 'Senden',
  },
});
