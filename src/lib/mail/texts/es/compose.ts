export default { compose: { newMessage: 'Mensaje nuevo' } };
