export default { email: { noAccounts: 'Ningún buzón' } };
