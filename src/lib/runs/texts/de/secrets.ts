import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/secrets.ts';

export default translationOf<typeof french>()({
  interrupt: {
    secretRequest: 'Der Agent braucht ein Geheimnis',
    secretRequestSite: 'Dieses Geheimnis gehört dann zur Website',
    secretRequestSiteLink: 'Seite der Website öffnen',
    secretRequestHost: 'Es dient zur Anmeldung bei {{host}}.',
    secretRequestValue: 'Wert',
    secretRequestReplace: 'Neuer Wert',
    secretRequestHint:
      'Der Wert kommt zu Ihren Geheimnissen und erscheint nirgends in der Unterhaltung. Ihre Agenten können ihn verwenden.',
    secretRequestSiteHint:
      'Der Wert kommt zu den Geheimnissen der Website und erscheint nirgends in der Unterhaltung.',
    secretRequestDecline: 'Nicht geben',
    secretRequestKeep: 'Der Agent verwendet den Wert, den Sie bereits gespeichert haben.',
    secretRequestSave: 'Speichert den Wert bei Ihren Geheimnissen; danach macht der Agent weiter.',
    secretRequestSiteSave:
      'Speichert den Wert bei den Geheimnissen der Website; danach macht der Agent weiter.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'Verwenden Sie Grossbuchstaben, Ziffern und «_», am Anfang keine Ziffer, zum Beispiel API_TOKEN.',
      nameReserved:
        'Diesen Namen braucht die Umgebung der Agenten selbst. Wählen Sie einen anderen.',
      valueInvalid: 'Der Wert fehlt.',
      valueTooLarge: 'Der Wert ist grösser als 32 KiB.',
      exists: 'Sie haben schon ein Geheimnis mit diesem Namen. Wählen Sie einen anderen.',
      changedMeanwhile:
        'Dieses Geheimnis wurde eben anderswo geändert. Geben Sie den Wert noch einmal ein, um es zu ersetzen.',
      notFound: 'Dieses Geheimnis gibt es nicht mehr.',
      tooMany: 'Sie haben die Höchstzahl an Geheimnissen erreicht. Löschen Sie zuerst eines.',
      vaultUnavailable:
        'Geheimnisse lassen sich im Moment nicht speichern. Versuchen Sie es gleich noch einmal.',
      gitHostInvalid: 'Dieser Name eines Git-Servers ist ungültig.',
      gitHostImmutable: 'Der Git-Server eines Geheimnisses lässt sich nicht ändern.',
      gitHostTaken: 'Für diesen Git-Server gibt es schon ein Geheimnis.',
      siteUnavailable:
        'Geheimnisse von Websites lassen sich hier noch nicht speichern. Lehnen Sie ab, dann macht der Agent ohne weiter.',
      answerNotSent:
        'Das Geheimnis ist gespeichert, aber der Agent weiss es noch nicht. Speichern Sie den Wert noch einmal.',
      failed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
    },
  },
  chat: {
    pastedToken: {
      title: 'Sie haben ein Geheimnis eingefügt: {{kind}}',
      what: 'Halten Sie es aus der Unterhaltung heraus:',
      itemVault: 'Der Wert kommt zu Ihren Geheimnissen, wo Ihre Agenten ihn verwenden können.',
      itemMessage: 'In der Nachricht steht nur sein Name.',
      name: 'Name des Geheimnisses',
      nameHint: 'Grossbuchstaben, Ziffern und «_».',
      keep: 'Als Geheimnis behalten',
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
