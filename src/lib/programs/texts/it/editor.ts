export default { programs: { back: 'Tutti i programmi' } };
