import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/mainMenu.ts';

export default translationOf<typeof french>()({
  nav: {
    daily: 'Alltag',
    work: 'Arbeit',
    learning: 'Lernen',
    practice: 'Praxis',
    online: 'Online',
    today: 'Heute',
    activity: 'Aktivitäten',
    agenda: 'Agenda',
    contacts: 'Kontakte',
    discussions: 'Unterhaltungen',
    projects: 'Projekte',
    artifacts: 'Bibliothek',
    knowledge: 'Wissensdatenbanken',
    memory: 'Gedächtnis',
    skills: 'Fähigkeiten',
    automations: 'Geplante Aufgaben',
    programs: 'Programme',
    revision: 'Wiederholen',
    patients: 'Patienten',
    sites: 'Websites',
    toSee: '{{n}} anzusehen',
  },
});
