export default { programJoin: { accept: 'Accept' } };
