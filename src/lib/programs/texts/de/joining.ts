export default { programJoin: { accept: 'Annehmen' } };
