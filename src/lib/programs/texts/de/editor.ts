export default { programs: { back: 'Alle Programme' } };
