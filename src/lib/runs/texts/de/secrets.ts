import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'Der Agent braucht Zugangsdaten',
    secretRequestSite: 'Diese Zugangsdaten gehören dann zur Website',
    secretRequestSiteLink: 'Seite der Website öffnen',
    secretRequestHost: 'Sie dienen zur Anmeldung bei {{host}}.',
    secretRequestValue: 'Wert',
    secretRequestReplace: 'Neuer Wert',
    secretRequestHint:
      'Der Wert kommt zu Ihren Zugangsdaten und erscheint nirgends in der Unterhaltung. Ihre Agenten können ihn verwenden.',
    secretRequestSiteHint:
      'Der Wert kommt zu den Zugangsdaten der Website und erscheint nirgends in der Unterhaltung.',
    secretRequestDecline: 'Nicht geben',
    secretRequestKeep: 'Der Agent verwendet den Wert, den Sie bereits gespeichert haben.',
    secretRequestSave: 'Speichert den Wert bei Ihren Zugangsdaten; danach macht der Agent weiter.',
    secretRequestSiteSave:
      'Speichert den Wert bei den Zugangsdaten der Website; danach macht der Agent weiter.',
  },
  chat: {
    pastedToken: {
      title: 'Sie haben Zugangsdaten eingefügt: {{kind}}',
      what: 'Halten Sie sie aus der Unterhaltung heraus:',
      itemVault: 'Der Wert kommt zu Ihren Zugangsdaten, wo Ihre Agenten ihn verwenden können.',
      itemMessage: 'In der Nachricht steht nur ihr Name.',
      name: 'Name der Zugangsdaten',
      nameHint: 'Grossbuchstaben, Ziffern und «_».',
      keep: 'Bei den Zugangsdaten speichern',
      paste: 'Trotzdem einfügen',
      kind: {
        apiKey: 'API-Schlüssel',
        gitToken: 'Git-Zugriffstoken',
        cloudKey: 'Cloud-Zugriffsschlüssel',
        chatToken: 'Messaging-Token',
        paymentKey: 'Zahlungsschlüssel',
        webToken: 'Sitzungstoken',
        privateKey: 'privater Schlüssel',
      },
    },
  },
});
