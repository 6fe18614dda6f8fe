export default { programs: { back: 'Tous les programmes' } } as const;
