export default { programJoin: { accept: 'Accetta' } };
