export default { programJoin: { accept: 'Aceitar' } };
