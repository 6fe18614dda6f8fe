import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/mainMenu.ts';

export default translationOf<typeof french>()({
  nav: {
    daily: 'Ogni giorno',
    work: 'Lavoro',
    learning: 'Apprendimento',
    practice: 'Studio',
    online: 'Online',
    today: 'Oggi',
    activity: 'Attività',
    agenda: 'Agenda',
    contacts: 'Contatti',
    discussions: 'Conversazioni',
    projects: 'Progetti',
    artifacts: 'Biblioteca',
    knowledge: 'Basi di conoscenza',
    memory: 'Memoria',
    skills: 'Competenze',
    automations: 'Attività pianificate',
    programs: 'Programmi',
    revision: 'Ripasso',
    patients: 'Pazienti',
    sites: 'Siti',
    toSee: '{{n}} da vedere',
  },
});
