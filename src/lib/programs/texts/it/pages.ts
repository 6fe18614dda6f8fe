export default { programs: { title: 'Programmi' } };
