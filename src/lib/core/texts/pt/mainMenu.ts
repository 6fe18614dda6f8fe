import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/mainMenu.ts';

export default translationOf<typeof french>()({
  nav: {
    daily: 'Dia a dia',
    work: 'Trabalho',
    learning: 'Aprendizagem',
    practice: 'Consultório',
    online: 'Online',
    today: 'Hoje',
    activity: 'Atividade',
    agenda: 'Agenda',
    contacts: 'Contactos',
    discussions: 'Conversas',
    projects: 'Projetos',
    artifacts: 'Biblioteca',
    knowledge: 'Bases de conhecimento',
    memory: 'Memória',
    skills: 'Competências',
    automations: 'Tarefas agendadas',
    programs: 'Programas',
    revision: 'Revisão',
    patients: 'Pacientes',
    sites: 'Sites',
    toSee: '{{n}} para ver',
  },
});
