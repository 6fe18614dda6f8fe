export default { programs: { back: 'Todos os programas' } };
