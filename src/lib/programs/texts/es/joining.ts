export default { programJoin: { accept: 'Aceptar' } };
