export default { programs: { title: 'Programme' } };
