import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: 'Quitar {{name}}',
    editImage: 'Editar {{name}}',
    editVideo: 'Editar {{name}}',
    openVideoEditor: 'Corta el vídeo, añade títulos y subtítulos',
    annotateHint: 'Dibujar en la imagen',
    subtitles: 'Lo que se dice en {{name}}',
    subtitlesFromAudio: 'Ver qué se dice al principio',
    subtitlesRunning: 'Transcripción en curso',
    attachDriveFailed: 'No se ha podido adjuntar el documento: {{error}}',
    microsoftReading: 'Trayendo un archivo de Microsoft…',
    uploads: {
      list: 'Archivos del mensaje',
      running: 'Subiendo',
      failed: 'No se ha subido',
      messageWaits: 'El mensaje sale en cuanto lleguen los archivos.',
      sendLater: 'No enviar todavía',
      unreadable: 'no se puede leer. Las carpetas no se pueden adjuntar.',
      tooLarge: 'supera {{max}}.',
      leftOut:
        'Una conversación empieza con {{max}} archivos como máximo. No se han añadido: {{files}}',
    },
    attachMenu: {
      files: 'Archivos',
      pictures: 'Imágenes',
      camera: 'De tus fotos, o hecha ahora',
    },
    notice: {
      uploadFailed: 'No se ha podido subir {{file}}: {{why}}',
      captionsOf: '{{file}}: «{{text}}»',
      transcriptionFailed: '{{file}}: {{why}}',
    },
  },
  chat2: {
    edit: 'Editar',
    edited: 'Editado',
    editSavedSidecar: 'Tus cambios se guardan junto al archivo.',
  },
  annotator: {
    hint: 'Dibuja en la imagen o pon un marco.',
    tools: 'Herramientas',
    addFrame: 'Poner un marco',
    frame: 'Marco {{n}}',
    frameKeys: 'Las flechas lo mueven, con Mayús cambian su tamaño y Supr lo quita.',
    colour: 'Color',
    colours: {
      red: 'Rojo',
      black: 'Negro',
      blue: 'Azul',
    },
    undo: 'Deshacer',
    attach: 'Adjuntar al mensaje',
    unreadable: 'No se ha podido abrir la imagen.',
    notKept: 'No se ha podido guardar el dibujo: {{why}}',
    drawnOn: '{{name}} (anotada)',
  },
});
