export default { programs: { title: 'Programas' } };
