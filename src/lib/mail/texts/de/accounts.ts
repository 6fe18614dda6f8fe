import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/accounts.ts';

export default translationOf<typeof french>()({
  settings: { addGmail: 'Gmail hinzufügen', addOutlook: 'Outlook hinzufügen' },
  email: {
    description:
      'Verbinden Sie die Postfächer, die Sie schon haben. Ihre E-Mails bleiben dort; Dovrane merkt sich nur, von wem sie kommen und worum es geht.',
    noAccounts: 'Keine Postfächer',
    deviceOnly: 'nur auf diesem Gerät verbunden',
    agentAllowed: 'für Ihre Agenten offen',
    editAccount: '{{address}} ändern',
    removeAccount: '{{address}} entfernen',
    removeTitle: '{{address}} entfernen?',
    removeBody:
      'Das Postfach selbst und Ihre Entwürfe bleiben. Dovrane vergisst das Passwort und die Kontakte, die nur dieses Postfach kennt.',
    newTitle: 'Ein Postfach verbinden',
    address: 'E-Mail-Adresse',
    name: 'Ihr Name',
    nameHint: 'So, wie ihn die anderen lesen.',
    password: 'Passwort',
    passwordKept: 'Lassen Sie das Feld leer, um das bisherige zu behalten.',
    appPassword: 'App-Passwort',
    appPasswordHint:
      'Ihr gewöhnliches Passwort geht hier nicht. Google erstellt eines für Dovrane, sobald die Bestätigung in zwei Schritten eingeschaltet ist.',
    appPasswordMake: 'Bei Google ein App-Passwort erstellen',
    delegate: 'Dieses Postfach für meine Agenten öffnen',
    delegateHint:
      'Sie können darin E-Mails suchen und lesen und Antworten vorbereiten. Nichts geht ohne Ihr Ja hinaus.',
    incoming: 'Empfang (IMAP)',
    outgoing: 'Versand (SMTP)',
    server: 'Server',
    port: 'Port',
    serversHint:
      'Die Server stehen in der Hilfe Ihres Anbieters. Die Verbindung ist immer verschlüsselt.',
    more: 'Weitere Einstellungen',
    label: 'Name des Postfachs in Dovrane',
    user: 'Benutzername',
    userHint: 'Nur, wenn es nicht Ihre Adresse ist.',
    smtpUser: 'Benutzername für den Versand',
    smtpPassword: 'Passwort für den Versand',
    smtpHint: 'Nur, wenn der Versand einen anderen Zugang verlangt.',
    saveAnyway: 'Trotzdem speichern',
    fault: {
      name: 'Es gibt keinen Server mit diesem Namen.',
      port: 'Der Server antwortet nicht auf diesem Port.',
      encryption: 'Auf diesem Port ist keine verschlüsselte Verbindung möglich.',
      certificate: 'Das Zertifikat des Servers ist nicht gültig; andere könnten mitlesen.',
      password: 'Der Server lehnt den Benutzernamen oder das Passwort ab.',
      outlook:
        'Outlook nimmt von anderen Programmen kein Passwort mehr an, auch das richtige nicht. Wählen Sie stattdessen «Outlook hinzufügen».',
      other: 'Der Server hat nicht wie ein Mailserver geantwortet.',
    },
    refusal: {
      known: 'Dieses Postfach ist schon verbunden.',
      tooMany: 'Sie haben so viele Postfächer verbunden wie möglich. Entfernen Sie zuerst eines.',
      invalid: 'Prüfen Sie die Adresse und die Server: Davon kann es etwas nicht geben.',
      failed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
    },
  },
  connectors: { connected: 'Verbunden', error: 'Fehler', disconnected: 'Noch nicht gelesen' },
  contacts: {
    title: 'Kontakte',
    mailboxes: 'Postfächer',
    lead: 'Die Menschen, mit denen Sie E-Mails austauschen.',
    search: 'Jemanden suchen',
    refresh: 'Aktualisieren',
    read: 'Postfächer gelesen',
    sent: '{{n}} gesendet',
    received: '{{n}} empfangen',
    hide: '{{name}} ausblenden',
    hidden: '{{name}} steht nicht mehr in Ihren Kontakten.',
    showAgain: 'Zurückholen',
    noMatch: 'Niemand passt zu «{{query}}».',
    empty: 'Noch keine Kontakte',
    emptyHint: 'Sie erscheinen, sobald Sie mit jemandem E-Mails austauschen.',
  },
});
