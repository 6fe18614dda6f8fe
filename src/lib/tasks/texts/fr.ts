export default { scheduler: { title: 'Tâches planifiées' } } as const;
