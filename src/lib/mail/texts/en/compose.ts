export default { compose: { newMessage: 'New message' } };
