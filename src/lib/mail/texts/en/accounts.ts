export default { email: { noAccounts: 'No mailboxes' } };
