export default { email: { noAccounts: 'Nessuna casella di posta' } };
