import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonActs: {
    assistant: 'Asistente',
    links: 'Enlaces',
    media: 'Imagen, película o sonido',
    mediaKind: 'Tipo',
    publish: 'Publicar en el blog…',
    landing: 'El agente está escribiendo. Podrás seguir en un momento.',
    file: 'Archivo',
    new: 'Nueva lección…',
    open: 'Abrir un archivo .dvf…',
    take: 'Llevarse',
    dvf: 'Para seguir en otro lugar (.dvf)',
    look: 'Zona de escritura oscura',
    steps: 'Una sección cada vez',
    help: 'Atajos de teclado',
    preview: 'Vista previa',
    saved: 'Archivo .dvf guardado',
    savedWithOne: 'Archivo .dvf guardado, con un medio',
    savedWithMany: 'Archivo .dvf guardado, con {{count}} medios',
    saveFailed: 'No se ha podido guardar el archivo .dvf',
    opened: 'Archivo .dvf abierto. La lección anterior queda entre las versiones.',
    openFailed: 'Este archivo .dvf no se puede abrir',
    missing: 'Falta un medio: {{path}}',
    empty: 'La lección no tiene secciones.',
    gone: 'Ahora mismo no se puede cambiar.',
    saveLeftUnsaved:
      '«{{title}}» aún no está guardada. Tus últimas palabras quedan en este dispositivo y vuelven cuando abras la lección.',
  },
});
