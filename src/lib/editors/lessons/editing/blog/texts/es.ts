import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonBlog: {
    title: 'Publicar en el blog',
    name: 'Título',
    address: 'Dirección',
    addressHint: 'Da la misma dirección a las traducciones de una entrada.',
    language: 'Idioma',
    summary: 'Resumen',
    summaryHint: 'Para los buscadores',
    tags: 'Palabras clave',
    tagsHint: 'Separadas por comas',
    picture: 'Imagen sobre el texto',
    pictureNumber: 'Imagen {{number}}',
    publish: 'Publicar',
    published: 'Publicada',
    everybody: 'Todo el mundo puede leer la entrada en esta dirección.',
    copy: 'Copiar la dirección',
    copied: 'Dirección copiada',
    read: 'Leer la entrada',
    left: 'El blog no puede mostrar: {{blocks}}.',
    isPublished: 'Ya publicada en este idioma',
    takeDown: 'Quitar del blog',
    nothing:
      'No hay nada que publicar: la lección no tiene títulos, párrafos, imágenes, citas, listas, recuadros ni código.',
    notConverted: 'Un bloque tiene un formato inesperado.',
    onlyAdmins: 'Solo quien administra el blog puede publicar.',
    taken: 'Otra entrada ya tiene esta dirección.',
  },
});
