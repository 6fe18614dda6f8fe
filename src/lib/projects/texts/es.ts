import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  projectsColumn: {
    label: 'Tus proyectos',
    search: 'Buscar un proyecto',
    found: '{{n}} {{n:proyecto encontrado|proyectos encontrados}}',
    noMatch: 'Ningún proyecto se llama así.',
    none: 'Aún no hay proyectos.',
    failed: 'No se pudieron cargar tus proyectos.',
    createTitle: 'Nuevo proyecto',
    createLead:
      'Un proyecto reúne conversaciones y archivos, con instrucciones que sus agentes siguen siempre.',
    name: 'Nombre',
    instructions: 'Instrucciones para los agentes',
    instructionsHint: 'Opcional. Puedes cambiarlas en cualquier momento.',
    create: 'Crear proyecto',
    createFailed: 'No se pudo crear el proyecto. Inténtalo de nuevo en un momento.',
    choose: 'Abre un proyecto',
    chooseText: 'Aquí verás sus conversaciones, sus archivos y sus instrucciones.',
    archivedTitle: 'Proyectos archivados',
    archivedText: 'Conservan sus conversaciones y archivos, y pueden volver en cualquier momento.',
    archivedNone: 'No hay proyectos archivados',
    archivedOn: 'Archivado el {{date}}',
    restore: 'Restaurar',
  },
  projectPage: {
    unreadable: 'No se pudo cargar este proyecto.',
    deleted: 'Este proyecto se ha eliminado.',
    archived: 'Este proyecto está archivado.',
    next: 'Próximas fechas',
    aside: 'Instrucciones y archivos',
    instructions: 'Instrucciones',
    instructionsEdit: 'Editar las instrucciones',
    instructionsEmpty: 'Lo que los agentes deben respetar siempre aquí.',
    instructionsWrite: 'Escribir instrucciones',
    changedElsewhere:
      'Entretanto, las instrucciones se han cambiado en otro sitio. Si guardas, tu texto las sustituye.',
    instructionsNow: 'Instrucciones actuales',
    instructionsNone: 'Ya no hay ninguna.',
    filter: 'Estado',
    search: 'Buscar en este proyecto',
    pinned: 'Fijada',
    threadsFailed: 'No se pudieron cargar las conversaciones.',
    threadsNone: 'Aquí aún no hay conversaciones.',
    threadsNoMatch: 'Ninguna conversación coincide.',
    byAssistant: 'Respuesta de un agente',
    byPerson: 'De {{name}}',
    nobody: 'Aún no se ha dicho nada',
  },
  contextMenu: {
    editDescription: 'Editar la descripción',
    confirmArchive: '¿Archivar «{{name}}»?',
    confirmArchiveText:
      'Sale de tus listas, con sus instrucciones y archivos. Lo encontrarás entre los proyectos archivados.',
    confirmDelete: '¿Eliminar «{{name}}»?',
    confirmDeleteText:
      'Sus instrucciones, archivos y fechas desaparecen para siempre. Sus conversaciones y documentos se quedan, fuera de todo proyecto.',
  },
});
