import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/images.ts';

export default translationOf<typeof french>()({
  imageAi: {
    open: 'Imágenes a partir de palabras',
    shortcut: 'Ctrl+J',
    label: 'Pedir una imagen',
    mode: 'Qué hacer',
    modes: { new: 'Nueva', sketch: 'Del dibujo', edit: 'Cambiar' },
    act: { new: 'Crear la imagen', sketch: 'Crear la imagen', edit: 'Cambiar la imagen' },
    prompt: {
      label: 'Qué debe mostrar la imagen',
      new: '¿Qué debe mostrar la imagen?',
      sketch: '¿En qué debe convertirse este dibujo?',
      edit: '¿Qué debe cambiar en esta imagen?',
      changes: 'Por ejemplo: en blanco y negro, más clara, en espejo, sin el fondo',
      needed: 'Primero di qué quieres.',
    },
    examples:
      'Aquí las imágenes son ejemplos sencillos, hechos con las cosas que nombran las palabras.',
    result: { text: 'La imagen está en el tablero.', change: 'Seguir cambiándola' },
    references: { add: 'Añadir una imagen de referencia', remove: 'Quitar la imagen {{n}}' },
    undo: { act: 'Deshacer la imagen', shortcut: 'Ctrl+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'La imagen está en el tablero y guardada.',
      session: 'La imagen está en el tablero.',
      savedDetail: '{{keys}} también la deshace. La versión {{v}} conserva el dibujo anterior.',
      sessionDetail: '{{keys}} también la deshace.',
    },
    failed: {
      noBridge: 'Aquí ningún servicio crea imágenes.',
      noneChosen: 'Primero selecciona una imagen del dibujo.',
      nothingDrawn: 'Todavía no hay nada dibujado.',
      gone: 'La imagen que se iba a cambiar ya no está en el dibujo.',
      examples_know_nothing:
        'Los ejemplos no conocen nada de lo que nombran estas palabras. Prueba con animales, plantas, comida, vehículos u objetos. Para todo lo demás, inicia el servicio con «--images DIRECCIÓN».',
      examples_cannot_change:
        'Sin un servidor de imágenes, una imagen puede quedar gris, sepia, más clara, más oscura, más suave, más nítida, más cálida, más fría o en negativo, reflejarse, girarse o librarse de un fondo liso. Para todo lo demás, inicia el servicio con «--images DIRECCIÓN».',
      no_plain_ground: 'Esta imagen no tiene un fondo liso que se pueda quitar.',
      picture_server_away: 'El servidor de imágenes no responde. Inténtalo de nuevo en un momento.',
      picture_server_busy:
        'El servidor de imágenes está ocupado. Inténtalo de nuevo en un momento.',
      picture_key_refused:
        'El servidor de imágenes rechaza la clave de este servicio. Quien lo inició puede cambiarla.',
      picture_refused: 'El servidor de imágenes rechaza esta petición: {{says}}',
      too_large: 'Estas imágenes son demasiado grandes para el servidor de imágenes.',
      storage_full: 'Ya no hay sitio para una imagen.',
      refused: 'Una de estas imágenes no se puede usar.',
      quota: 'El servidor de imágenes ya no tiene crédito.',
      failure: 'No se ha podido crear la imagen. Inténtalo de nuevo en un momento.',
    },
  },
});
