import type { vault as french } from '../fr/vault.ts';
import { translationOf } from '../dictionary.ts';

export const vault = translationOf<typeof french>()({
  refusal: {
    nameInvalid:
      'Verwenden Sie Grossbuchstaben, Ziffern und «_», am Anfang keine Ziffer, zum Beispiel API_TOKEN.',
    nameReserved: 'Diesen Namen braucht die Umgebung der Agenten selbst. Wählen Sie einen anderen.',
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
});
