export default { email: { noAccounts: 'Nenhuma caixa de correio' } };
