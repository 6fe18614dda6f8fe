export default { compose: { newMessage: 'Nova mensagem' } };
