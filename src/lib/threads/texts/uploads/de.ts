import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: '{{name}} entfernen',
    editImage: '{{name}} bearbeiten',
    editVideo: '{{name}} bearbeiten',
    openVideoEditor: 'Film schneiden, Titel und Untertitel setzen',
    annotateHint: 'Auf dem Bild zeichnen',
    subtitles: 'Was in {{name}} gesagt wird',
    subtitlesFromAudio: 'Sehen, was am Anfang gesagt wird',
    subtitlesRunning: 'Gesprochenes wird aufgeschrieben',
    attachDriveFailed: 'Das Dokument konnte nicht angehängt werden: {{error}}',
    microsoftReading: 'Eine Microsoft-Datei wird geholt…',
    uploads: {
      list: 'Dateien der Nachricht',
      running: 'Wird hochgeladen',
      failed: 'Nicht hochgeladen',
      messageWaits: 'Ihre Nachricht geht ab, sobald die Dateien da sind.',
      sendLater: 'Noch nicht senden',
      unreadable: 'Sie kann nicht gelesen werden. Ordner lassen sich nicht anhängen.',
      tooLarge: 'Sie ist grösser als {{max}}.',
      leftOut:
        'Eine Unterhaltung beginnt mit höchstens {{max}} Dateien. Nicht hinzugefügt: {{files}}',
    },
    attachMenu: {
      files: 'Dateien',
      pictures: 'Bilder',
      camera: 'Aus Ihren Fotos oder neu aufgenommen',
    },
    notice: {
      uploadFailed: '{{file}} konnte nicht hochgeladen werden: {{why}}',
      captionsOf: '{{file}}: «{{text}}»',
      transcriptionFailed: '{{file}}: {{why}}',
    },
  },
  chat2: {
    edit: 'Bearbeiten',
    edited: 'Bearbeitet',
    editSavedSidecar: 'Ihre Änderungen werden neben der Datei aufbewahrt.',
  },
  annotator: {
    hint: 'Zeichnen Sie auf dem Bild, oder setzen Sie einen Rahmen.',
    tools: 'Werkzeuge',
    addFrame: 'Rahmen setzen',
    frame: 'Rahmen {{n}}',
    frameKeys:
      'Pfeiltasten verschieben ihn, mit Umschalt ändern sie seine Grösse, Entf entfernt ihn.',
    colour: 'Farbe',
    colours: {
      red: 'Rot',
      black: 'Schwarz',
      blue: 'Blau',
    },
    undo: 'Rückgängig',
    attach: 'An die Nachricht anhängen',
    unreadable: 'Das Bild konnte nicht geöffnet werden.',
    notKept: 'Ihre Zeichnung konnte nicht aufbewahrt werden: {{why}}',
    drawnOn: '{{name}} (bezeichnet)',
  },
});
