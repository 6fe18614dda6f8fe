import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: 'Togli {{name}}',
    editImage: 'Modifica {{name}}',
    editVideo: 'Modifica {{name}}',
    openVideoEditor: 'Taglia il filmato, aggiungi titoli e sottotitoli',
    annotateHint: 'Disegna sull’immagine',
    subtitles: 'Che cosa si dice in {{name}}',
    subtitlesFromAudio: 'Leggi che cosa si dice all’inizio',
    subtitlesRunning: 'Trascrizione in corso',
    attachDriveFailed: 'Non è stato possibile allegare il documento: {{error}}',
    microsoftReading: 'Un file di Microsoft è in arrivo…',
    uploads: {
      list: 'File del messaggio',
      running: 'Caricamento in corso',
      failed: 'Non caricato',
      messageWaits: 'Il messaggio parte appena i file sono arrivati.',
      sendLater: 'Non inviare ancora',
      unreadable: 'non si può leggere. Le cartelle non si possono allegare.',
      tooLarge: 'supera {{max}}.',
      leftOut: 'Una conversazione inizia con al massimo {{max}} file. Non aggiunti: {{files}}',
    },
    attachMenu: {
      files: 'File',
      pictures: 'Immagini',
      camera: 'Dalle tue foto, o scattata ora',
    },
    notice: {
      uploadFailed: 'Non è stato possibile caricare {{file}}: {{why}}',
      captionsOf: '{{file}}: «{{text}}»',
      transcriptionFailed: '{{file}}: {{why}}',
    },
  },
  chat2: {
    edit: 'Modifica',
    edited: 'Modificato',
    editSavedSidecar: 'Le tue modifiche restano accanto al file.',
  },
  annotator: {
    hint: 'Disegna sull’immagine, o metti una cornice.',
    tools: 'Strumenti',
    addFrame: 'Metti una cornice',
    frame: 'Cornice {{n}}',
    frameKeys: 'Le frecce la spostano, con Maiusc ne cambiano la misura, Canc la toglie.',
    colour: 'Colore',
    colours: {
      red: 'Rosso',
      black: 'Nero',
      blue: 'Blu',
    },
    undo: 'Annulla',
    attach: 'Allega al messaggio',
    unreadable: 'Non è stato possibile aprire l’immagine.',
    notKept: 'Non è stato possibile conservare il disegno: {{why}}',
    drawnOn: '{{name}} (annotata)',
  },
});
