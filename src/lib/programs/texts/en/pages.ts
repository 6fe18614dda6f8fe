export default { programs: { title: 'Programmes' } };
