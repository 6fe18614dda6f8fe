import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonLinks: {
    collabLink: 'Enlace para escribir juntos',
    collabLinkHint:
      'Para las personas con las que se comparte la lección. Las demás no la encuentran.',
    invite: 'Compartir con alguien…',
    publicShareLinks: 'Enlaces públicos',
    linkPermission: 'Qué permite el enlace',
    may: { viewer: 'Leer', commenter: 'Comentar', editor: 'Editar' },
    given: {
      viewer: 'Lectura',
      commenter: 'Comentarios',
      editor: 'Edición',
      suggester: 'Sugerencias',
    },
    create: 'Crear un enlace',
    creating: 'Creando…',
    sharesLoadFailed: 'No se han podido cargar los enlaces.',
    publicLink: 'Enlace público',
    copy: 'Copiar',
    copied: 'Copiado',
    revoke: 'Desactivar el enlace',
  },
});
