export default { activity: { title: 'Activité' } } as const;
