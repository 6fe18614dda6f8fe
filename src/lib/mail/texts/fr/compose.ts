export default { compose: { newMessage: 'Nouveau message' } } as const;
