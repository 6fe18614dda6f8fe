import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  vault: {
    intro:
      'Tokens, Schlüssel und Passwörter, mit denen Ihre Agenten arbeiten. Niemand kann einen Wert wieder lesen, auch Sie nicht.',
    add: 'Zugangsdaten hinzufügen',
    listLabel: 'Ihre Zugangsdaten',
    more: 'Mehr anzeigen',
    noMatch: 'Nichts passt zu «{{query}}».',
    search: { label: 'In Ihren Zugangsdaten suchen', placeholder: 'Name oder Server' },
    empty: {
      title: 'Sie haben noch keine Zugangsdaten',
      text: 'Hinterlegen Sie zum Beispiel das Token eines Servers: Ihre Agenten melden sich damit an und zeigen es nie.',
    },
    col: {
      sort: 'Sortieren nach',
      ascending: 'aufsteigend',
      descending: 'absteigend',
      name: 'Name',
      created: 'Erstellt',
      replaced: 'Ersetzt',
      used: 'Benutzt',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Für die Anmeldung bei {{host}}',
      never: 'Nie',
      actions: 'Aktionen für {{name}}',
      replace: 'Wert ersetzen',
      revoke: 'Widerrufen',
    },
    write: {
      newTitle: 'Zugangsdaten hinzufügen',
      replaceTitle: 'Wert von {{name}} ersetzen',
      close: 'Schliessen',
      cancel: 'Abbrechen',
      name: 'Name',
      nameHint: 'Grossbuchstaben, Ziffern und «_», zum Beispiel API_TOKEN. Er bleibt, wie er ist.',
      value: 'Wert',
      newValue: 'Neuer Wert',
      valueHint: 'Einmal gespeichert, kann er nicht mehr gelesen, nur ersetzt werden.',
      git: 'Für einen Git-Server',
      gitHint: 'Ihre Agenten benutzen sie, wenn sie Code holen oder senden.',
      host: 'Server',
      hostHint: 'Zum Beispiel git.example.org. Er bleibt, wie er ist.',
      username: 'Benutzername',
      usernameHint: 'Freiwillig: Den meisten Servern genügt das Token.',
      add: 'Speichern',
      replace: 'Ersetzen',
    },
    revoke: {
      title: '{{name}} widerrufen?',
      text: 'Der Wert wird für immer gelöscht. Agenten, die ihn brauchen, fragen Sie danach.',
      close: 'Schliessen',
      cancel: 'Behalten',
      confirm: 'Widerrufen',
    },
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
      failed: 'Das hat nicht funktioniert. Versuchen Sie es noch einmal.',
    },
  },
});
