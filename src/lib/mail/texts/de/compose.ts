export default { compose: { newMessage: 'Neue Nachricht' } };
