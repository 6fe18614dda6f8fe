import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/visit.ts';

export default translationOf<typeof french>()({
  invite: {
    title: 'Einladung',
    by: '{{who}} teilt das mit Ihnen',
    untitled: 'Ohne Titel',
    openFolder: 'Ordner öffnen',
    openArtifact: 'Öffnen',
    notFound: 'Diese Einladung gibt es nicht oder nicht mehr.',
    expired: 'Diese Einladung ist abgelaufen. Bitten Sie um eine neue.',
    emailMismatch:
      'Diese Einladung ist für jemand anderen. Melden Sie sich mit der Adresse an, die sie erhalten hat.',
    emailUnverified: 'Ihre E-Mail-Adresse muss zuerst bestätigt werden.',
    failed: 'Die Einladung liess sich nicht öffnen. Versuchen Sie es noch einmal.',
    reopen: 'Das hat nicht geklappt. Öffnen Sie die Einladung noch einmal aus der E-Mail.',
    toShared: 'Mit Ihnen Geteiltes ansehen',
    opening: 'Einladung wird geöffnet…',
  },
  sharedLink: {
    goneTitle: 'Dieser Link führt nirgends mehr hin',
    goneBody: 'Er ist abgelaufen oder wurde zurückgezogen.',
    signInTitle: 'Melden Sie sich an, um diesen Link zu öffnen',
    signInBody: 'Er ist für Personen mit einem Konto.',
    passwordTitle: 'Dieser Link ist geschützt',
    password: 'Passwort',
    wrong: 'Das ist nicht das Passwort.',
    waits: 'Zu viele Versuche. In {{minutes}} Min. können Sie es wieder versuchen.',
    empty: 'Hier ist noch nichts.',
    noPreview: 'Diese Datei kann hier nicht angezeigt werden.',
    toApp: 'In Dovrane öffnen',
  },
});
