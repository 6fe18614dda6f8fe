export default { programJoin: { accept: 'Accepter' } } as const;
