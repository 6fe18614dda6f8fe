import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/mainMenu.ts';

export default translationOf<typeof french>()({
  nav: {
    daily: 'Día a día',
    work: 'Trabajo',
    learning: 'Aprendizaje',
    practice: 'Consulta',
    online: 'En línea',
    today: 'Hoy',
    activity: 'Actividad',
    agenda: 'Agenda',
    contacts: 'Contactos',
    discussions: 'Conversaciones',
    projects: 'Proyectos',
    artifacts: 'Biblioteca',
    knowledge: 'Bases de conocimiento',
    memory: 'Memoria',
    skills: 'Habilidades',
    automations: 'Tareas programadas',
    programs: 'Programas',
    revision: 'Repaso',
    patients: 'Pacientes',
    sites: 'Sitios',
    toSee: '{{n}} por ver',
  },
});
