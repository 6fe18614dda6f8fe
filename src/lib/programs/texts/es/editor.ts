export default { programs: { back: 'Todos los programas' } };
