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
  vault: {
    refusal: {
      nameInvalid:
        'Verwenden Sie Grossbuchstaben, Ziffern und «_», am Anfang keine Ziffer, zum Beispiel API_TOKEN.',
      nameReserved:
        'Diesen Namen braucht die Umgebung der Agenten selbst. Wählen Sie einen anderen.',
      valueInvalid: 'Der Wert fehlt.',
      valueTooLarge: 'Der Wert ist grösser als 32 KiB.',
      exists: 'Sie haben schon Zugangsdaten mit diesem Namen. Wählen Sie einen anderen.',
      changedMeanwhile:
        'Diese Zugangsdaten wurden eben anderswo geändert. Geben Sie den Wert noch einmal ein, um sie zu ersetzen.',
      notFound: 'Diese Zugangsdaten gibt es nicht mehr.',
      tooMany: 'Mehr Zugangsdaten lassen sich nicht speichern. Löschen Sie zuerst andere.',
      vaultUnavailable:
        'Zugangsdaten lassen sich im Moment nicht speichern. Versuchen Sie es gleich noch einmal.',
      gitHostInvalid: 'Dieser Name eines Git-Servers ist ungültig.',
      gitHostImmutable: 'Der Git-Server von Zugangsdaten lässt sich nicht ändern.',
      gitHostTaken: 'Für diesen Git-Server gibt es schon Zugangsdaten.',
      siteUnavailable:
        'Zugangsdaten von Websites lassen sich hier noch nicht speichern. Lehnen Sie ab, dann macht der Agent ohne weiter.',
      answerNotSent:
        'Die Zugangsdaten sind gespeichert, aber der Agent weiss es noch nicht. Speichern Sie den Wert noch einmal.',
      failed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
    },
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
