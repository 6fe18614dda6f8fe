import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/images.ts';

export default translationOf<typeof french>()({
  imageAi: {
    open: 'Bilder aus Worten',
    shortcut: 'Ctrl+J',
    label: 'Um ein Bild bitten',
    mode: 'Was zu tun ist',
    modes: { new: 'Neu', sketch: 'Aus der Zeichnung', edit: 'Ändern' },
    act: { new: 'Bild erstellen', sketch: 'Bild erstellen', edit: 'Bild ändern' },
    prompt: {
      label: 'Was das Bild zeigen soll',
      new: 'Was soll das Bild zeigen?',
      sketch: 'Was soll aus dieser Zeichnung werden?',
      edit: 'Was soll sich an diesem Bild ändern?',
      changes: 'Zum Beispiel: schwarz-weiss, heller, gespiegelt, ohne Hintergrund',
      needed: 'Sagen Sie zuerst, was Sie möchten.',
    },
    examples: 'Bilder sind hier einfache Beispiele aus den Dingen, die Ihre Worte nennen.',
    result: { text: 'Das Bild ist auf der Zeichenfläche.', change: 'Weiter ändern' },
    references: { add: 'Ein Bild mitgeben', remove: 'Bild {{n}} entfernen' },
    undo: { act: 'Zurücknehmen', shortcut: 'Strg+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'Das Bild ist auf der Zeichenfläche und gespeichert.',
      session: 'Das Bild ist auf der Zeichenfläche.',
      savedDetail: 'Auch {{keys}} nimmt es zurück. Version {{v}} behält die Zeichnung von vorher.',
      sessionDetail: 'Auch {{keys}} nimmt es zurück.',
    },
    failed: {
      noBridge: 'Hier erstellt kein Dienst Bilder.',
      noneChosen: 'Wählen Sie zuerst ein Bild in der Zeichnung.',
      nothingDrawn: 'Es ist noch nichts gezeichnet.',
      gone: 'Das Bild, das geändert werden sollte, ist nicht mehr in der Zeichnung.',
      examples_know_nothing:
        'Die Beispiele kennen nichts, was diese Worte nennen. Versuchen Sie es mit Tieren, Pflanzen, Speisen, Fahrzeugen oder Dingen des Alltags. Für alles andere starten Sie den Dienst mit „--images ADRESSE“.',
      examples_cannot_change:
        'Ohne Bilderserver kann ein Bild grau, sepia, heller, dunkler, weicher, schärfer, wärmer, kälter oder negativ werden, gespiegelt, gedreht oder von einem einfarbigen Hintergrund befreit werden. Für alles andere starten Sie den Dienst mit „--images ADRESSE“.',
      no_plain_ground: 'Dieses Bild hat keinen einfarbigen Hintergrund, der sich entfernen lässt.',
      picture_server_away: 'Der Bilderserver antwortet nicht. Versuchen Sie es gleich noch einmal.',
      picture_server_busy: 'Der Bilderserver ist ausgelastet. Versuchen Sie es gleich noch einmal.',
      picture_key_refused:
        'Der Bilderserver lehnt den Schlüssel dieses Dienstes ab. Wer ihn gestartet hat, kann das ändern.',
      picture_refused: 'Der Bilderserver lehnt diese Bitte ab: {{says}}',
      too_large: 'Diese Bilder sind für den Bilderserver zu gross.',
      storage_full: 'Für ein Bild ist kein Platz mehr.',
      refused: 'Eines dieser Bilder können Sie nicht verwenden.',
      quota: 'Der Bilderserver hat kein Guthaben mehr.',
      failure: 'Das Bild konnte nicht erstellt werden. Versuchen Sie es gleich noch einmal.',
    },
  },
});
