export default { email: { noAccounts: 'Keine Postfächer' } };
