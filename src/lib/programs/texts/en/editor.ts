export default { programs: { back: 'All programmes' } };
