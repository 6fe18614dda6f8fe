export default { programs: { title: 'Programmes' } } as const;
