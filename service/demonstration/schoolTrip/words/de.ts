import type { SchoolTrip } from '../words.ts';

export const de: SchoolTrip = {
  name: 'Klassenfahrt',
  description:
    'Drei Tage am See. Fragen Sie, was in den Dateien steht: Wer zahlt, wenn ein Kind krank wird?',
  customInstructions: 'Die Antworten lesen Eltern: kurz, und immer mit der Datei, in der es steht.',
  handbook: {
    title: 'Handbuch zur Klassenfahrt',
    sections: [
      {
        heading: 'Die Hinfahrt',
        text: 'Wir treffen uns am Montag um 7.40 Uhr beim Nordeingang des Bahnhofs. Der Zug fährt um 8.04 Uhr, das Gepäck kommt mit dem Bus ins Haus. Wer den Zug verpasst, ruft Frau Keller an und reist mit einem Elternteil nach.',
      },
      {
        heading: 'Das Haus',
        text: 'Das Haus am See hat elf Zimmer mit vier bis sechs Betten. Bettwäsche und Decken sind da, Handtücher nicht. Um zehn Uhr geht das Licht aus, und alle bleiben in ihrem Zimmer.',
      },
      {
        heading: 'Essen',
        text: 'Frühstück gibt es um acht, Abendessen um halb sieben. Am Mittag essen wir, was wir am Morgen vorbereitet haben. Schreiben Sie Allergien bitte auf das Formular, damit die Küche planen kann. Ein Gericht ohne Fleisch gibt es immer.',
      },
      {
        heading: 'Krankheit und Unfall',
        text: 'Ein Kind mit Fieber bleibt im Bett, und wir rufen die Eltern noch am selben Tag an. Muss ein krankes Kind früher nach Hause, so zahlen die Eltern die Reise. Nach einem Unfall übernimmt die Versicherung der Schule den Arzt.',
      },
      {
        heading: 'Medikamente',
        text: 'Geben Sie Medikamente Herrn Brandt, mit einem Zettel, auf dem steht, wie viel und wann. Nur Asthmasprays und Notfallspritzen bleiben bei den Kindern.',
      },
      {
        heading: 'Handys',
        text: 'Tagsüber liegen alle Handys in einer Kiste. Zwischen fünf und sechs dürfen alle zu Hause anrufen.',
      },
      {
        heading: 'Im Wasser',
        text: 'In den See gehen nur Kinder mit Schwimmabzeichen, und nie ohne einen Erwachsenen am Ufer. Auf den Tretbooten tragen alle eine Schwimmweste.',
      },
      {
        heading: 'Taschengeld',
        text: 'Zwanzig Euro reichen für ein Eis und eine Postkarte. Was verloren geht, ersetzt niemand.',
      },
      {
        heading: 'Wenn jemand die Regeln bricht',
        text: 'Wer allein das Gelände verlässt oder Alkohol trinkt, wird noch am selben Tag von den Eltern abgeholt.',
      },
    ],
  },
  letter: {
    title: 'Brief an die Eltern',
    text: `Liebe Eltern

Im Juni fährt unsere Klasse für drei Tage an den See. Das müssen Sie dazu wissen.

## Daten und Preis

Die Fahrt dauert von Montag, 14., bis Mittwoch, 16. Juni. Sie kostet 145 Euro, mit Zug, Haus und allen Mahlzeiten. Bitte überweisen Sie den Betrag bis am 7. Mai.

## Hilfe beim Preis

Ist das zu viel für Ihre Familie? Schreiben Sie der Schulleitung. Der Schulfonds übernimmt dann die Hälfte, und sonst erfährt niemand davon.

## Was in die Tasche gehört

Feste Schuhe, eine Regenjacke, Badesachen, ein Handtuch und eine Taschenlampe. Packen Sie eine Tasche, die Ihr Kind allein tragen kann.

## Anmeldung

Unterschreiben Sie das Formular und geben Sie es bis am 23. April zurück. Ohne Unterschrift kann kein Kind mitfahren.

## Im Notfall

Sie erreichen uns Tag und Nacht unter 079 555 01 23.

## Die Rückfahrt

Am Mittwoch um 17.20 Uhr sind wir wieder am Bahnhof. Kinder gehen nur dann allein nach Hause, wenn Sie das auf dem Formular angekreuzt haben.`,
  },
  notes: {
    title: 'Notizen zur Planung',
    text: `## Wer macht was

Frau Keller bucht den Zug. Herr Brandt kümmert sich um Medikamente und Erste Hilfe. Adas Mutter kommt als dritte Erwachsene mit.

## Wenn es regnet

Statt zu wandern, besuchen wir das Schiffsmuseum. Es öffnet um zehn; der Eintritt für die ganze Gruppe kostet 60 Euro.

## Die Wanderung

Acht Kilometer um den See, mit einer Pause bei der alten Mühle. Wir rechnen mit vier Stunden.

## Die Abende

Am Montag spielen wir im Saal. Am Dienstag gibt es ein Lagerfeuer, wenn der Wind es erlaubt.

## Noch offen

- Wer backt etwas für den Zug?
- Genügt eine Apotheke?`,
  },
  proposed: 'Wer zahlt, wenn auf der Klassenfahrt ein Kind krank wird?',
  questions: [
    ['Wer zahlt, wenn ein Kind krank wird und nach Hause muss?', 'zahlen die Eltern die Reise'],
    ['Wann sind sie am Mittwoch zurück?', '17.20 Uhr'],
    ['Bis wann muss ich das Formular unterschreiben?', '23. April'],
    ['Darf meine Tochter ihr Handy behalten?', 'alle Handys in einer Kiste'],
    ['Was machen wir bei Regen?', 'Schiffsmuseum'],
    ['Muss ich Bettwäsche einpacken?', 'Bettwäsche und Decken sind da'],
    ['Wie viel Taschengeld soll ich mitgeben?', 'Zwanzig Euro'],
    ['Mein Sohn nimmt Tabletten, wem gebe ich die?', 'Geben Sie Medikamente'],
    ['Welche Nummer wähle ich im Notfall?', '079 555 01 23'],
    ['Welche Erwachsenen kommen mit?', 'Adas Mutter'],
  ],
};
