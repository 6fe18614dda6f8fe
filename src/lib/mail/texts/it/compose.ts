export default { compose: { newMessage: 'Nuovo messaggio' } };
