import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  knowledge: {
    files: '{{n}} {{n:archivo|archivos}}',
    assistants: '{{n}} {{n:asistente|asistentes}}',
    projects: '{{n}} {{n:proyecto|proyectos}}',
    passages: '{{n}} {{n:pasaje|pasajes}}',
    failed: 'No se pudieron cargar las bases de conocimiento.',
    none: 'Aún no hay bases de conocimiento',
    noneText: 'Añade archivos a un proyecto: sus agentes los leen y responden a partir de ellos.',
    noMatch: 'Ninguna base de conocimiento coincide',
    showAll: 'Mostrar todas',
    toProjects: 'Ir a los proyectos',
    more: 'Mostrar más',
    search: {
      label: 'Buscar una base de conocimiento',
      placeholder: 'Nombre o descripción',
    },
    etat: {
      label: 'Estado',
      all: 'Todas',
      ready: 'Listas',
      indexing: 'En lectura',
      failed: 'Por revisar',
    },
    state: {
      ready: 'Lista',
      indexing: 'Leyendo…',
      failed: 'Por revisar',
    },
    readBy: {
      label: 'La usan',
      none: 'Nadie',
    },
    visibility: {
      label: 'Acceso',
      private: 'Solo tú',
      team: 'Tu equipo',
    },
    sort: {
      label: 'Ordenar',
      name: 'Nombre',
      updated: 'Modificada',
      ascending: 'en orden ascendente',
      descending: 'en orden descendente',
    },
    base: {
      unreadable: 'No se pudo cargar esta base de conocimiento.',
      project: 'Abrir el proyecto',
      added: 'Añadido',
      size: 'Tamaño',
      content: 'Contenido',
      sizeUnknown: 'Tamaño desconocido',
      noPassagesYet: 'Sin pasajes',
    },
    cited: {
      label: 'Pasaje citado',
      page: 'página {{page}}',
      changed:
        'Este archivo ha cambiado desde entonces. El pasaje citado ya no figura igual en él.',
      gone: 'El archivo citado ya no está en esta base de conocimiento.',
    },
    source: {
      status: {
        queued: 'En espera',
        reading: 'Leyendo…',
        indexed: 'Listo',
        truncated: 'Leído en parte',
        failed: 'No leído',
        deleting: 'Quitando…',
      },
      error: {
        unsupported: 'Los archivos de este tipo no se pueden leer.',
        unreadable: 'Este archivo está dañado y no se puede leer.',
        protected: 'Este archivo está protegido con una contraseña.',
        no_text: 'Sin texto que leer, como en un escaneo.',
        too_large: 'Este archivo es demasiado grande para leerlo.',
        truncated: 'Este archivo es muy largo: solo se ha leído el principio.',
      },
    },
  },
  projectPage: {
    files: {
      empty: 'Añade archivos aquí: los agentes los leen y responden a partir de ellos.',
      failed: 'No se pudieron cargar los archivos.',
      add: 'Añadir archivos',
      drop: 'Suelta los archivos para añadirlos al proyecto',
      base: 'Abrir la base de conocimiento',
      actions: 'Acciones para «{{name}}»',
      replace: 'Sustituir por un archivo',
      replaces: 'Sustituye a «{{name}}»',
      waiting: '{{n}} {{n:más espera|más esperan}}',
      stopWaiting: 'No subir los archivos en espera',
      uploading: 'Subiendo «{{name}}»',
      stop: 'Detener la subida de «{{name}}»',
      retry: 'Volver a subir «{{name}}»',
      dismiss: 'Quitar «{{name}}» de la lista',
      removeTitle: '¿Quitar este archivo?',
      removeText:
        'Los agentes ya no encontrarán respuestas en él. Las conversaciones se quedan como están.',
      removeAct: 'Quitar',
    },
  },
});
