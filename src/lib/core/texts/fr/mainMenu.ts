/** The main menu, for all areas: an area that joins finds its words here. */
export default {
  nav: {
    // Its groups
    daily: 'Au quotidien',
    work: 'Travail',
    learning: 'Apprentissage',
    practice: 'Cabinet',
    online: 'En ligne',

    // Its entries; that of the settings is `start.settings`
    today: 'Aujourd’hui',
    activity: 'Activité',
    agenda: 'Agenda',
    contacts: 'Contacts',
    discussions: 'Conversations',
    projects: 'Projets',
    artifacts: 'Bibliothèque',
    knowledge: 'Bases de connaissances',
    memory: 'Mémoire',
    skills: 'Compétences',
    automations: 'Tâches planifiées',
    programs: 'Programmes',
    revision: 'Révisions',
    patients: 'Patients',
    sites: 'Sites',

    // What an entry counts
    toSee: '{{n}} à voir',
  },
} as const;
