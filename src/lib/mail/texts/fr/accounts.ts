export default { email: { noAccounts: 'Aucune boîte aux lettres' } } as const;
