import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/mainMenu.ts';

export default translationOf<typeof french>()({
  nav: {
    daily: 'Day to day',
    work: 'Work',
    learning: 'Learning',
    practice: 'Practice',
    online: 'Online',
    today: 'Today',
    activity: 'Activity',
    agenda: 'Agenda',
    contacts: 'Contacts',
    discussions: 'Conversations',
    projects: 'Projects',
    artifacts: 'Library',
    knowledge: 'Knowledge bases',
    memory: 'Memory',
    skills: 'Skills',
    automations: 'Scheduled tasks',
    programs: 'Programmes',
    revision: 'Revision',
    patients: 'Patients',
    sites: 'Sites',
    toSee: '{{n}} to review',
  },
});
