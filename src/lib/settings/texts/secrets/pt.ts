import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  vault: {
    intro:
      'Tokens, chaves e palavras-passe com que os seus agentes trabalham. Ninguém pode voltar a ler o valor, nem a própria pessoa.',
    add: 'Adicionar credenciais',
    listLabel: 'As suas credenciais',
    more: 'Mostrar mais',
    noMatch: 'Nada corresponde a «{{query}}».',
    search: { label: 'Procurar nas suas credenciais', placeholder: 'Nome ou servidor' },
    empty: {
      title: 'Ainda não tem credenciais',
      text: 'Guarde, por exemplo, o token de um servidor: os seus agentes ligam-se com ele e nunca o mostram.',
    },
    col: {
      sort: 'Ordenar por',
      ascending: 'ordem ascendente',
      descending: 'ordem descendente',
      name: 'Nome',
      created: 'Criadas',
      replaced: 'Substituídas',
      used: 'Usadas',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Servem para ligar a {{host}}',
      never: 'Nunca',
      actions: 'Ações para {{name}}',
      replace: 'Substituir o valor',
      revoke: 'Revogar',
    },
    write: {
      newTitle: 'Adicionar credenciais',
      replaceTitle: 'Substituir o valor de {{name}}',
      close: 'Fechar',
      cancel: 'Cancelar',
      name: 'Nome',
      nameHint:
        'Maiúsculas, algarismos e «_», por exemplo API_TOKEN. Depois não pode ser alterado.',
      value: 'Valor',
      newValue: 'Novo valor',
      valueHint: 'Uma vez guardado, já não pode ser lido, só substituído.',
      git: 'Para um servidor Git',
      gitHint: 'Os seus agentes usam-nas quando obtêm ou enviam código.',
      host: 'Servidor',
      hostHint: 'Por exemplo git.example.org. Depois não pode ser alterado.',
      username: 'Nome de utilizador',
      usernameHint: 'Opcional: à maioria dos servidores basta o token.',
      add: 'Guardar',
      replace: 'Substituir',
    },
    revoke: {
      title: 'Revogar {{name}}?',
      text: 'O valor é apagado para sempre. Os agentes que precisem dele irão pedi-lo.',
      close: 'Fechar',
      cancel: 'Manter',
      confirm: 'Revogar',
    },
    refusal: {
      nameInvalid:
        'Use maiúsculas, algarismos e «_», sem algarismo no início, por exemplo API_TOKEN.',
      nameReserved: 'O ambiente dos agentes já usa este nome. Escolha outro.',
      valueInvalid: 'Falta o valor.',
      valueTooLarge: 'O valor ultrapassa 32 KiB.',
      exists: 'Já tem credenciais com este nome. Escolha outro.',
      changedMeanwhile:
        'Estas credenciais acabam de ser alteradas noutro lado. Escreva de novo o valor para as substituir.',
      notFound: 'Estas credenciais já não existem.',
      tooMany: 'Atingiu o número máximo de credenciais. Elimine primeiro algumas.',
      vaultUnavailable:
        'De momento não é possível guardar credenciais. Tente novamente dentro de momentos.',
      gitHostInvalid: 'Este nome de servidor Git não é válido.',
      gitHostImmutable: 'O servidor Git das credenciais não pode mudar.',
      gitHostTaken: 'Já há outras credenciais para este servidor Git.',
      siteUnavailable:
        'Ainda não é possível guardar aqui credenciais de sites. Recuse, e o agente continua sem elas.',
      answerNotSent:
        'As credenciais estão guardadas, mas o agente não foi avisado. Guarde o valor mais uma vez.',
      failed: 'Não funcionou. Tente novamente.',
    },
  },
});
