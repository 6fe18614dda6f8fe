import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      offerTitle: 'Os seus ficheiros da Microsoft junto dos outros',
      offerText:
        'Ligue a sua conta para percorrer daqui o OneDrive e os sites do SharePoint. Os ficheiros ficam onde estão.',
    },
  },
  artifacts: {
    microsoft: {
      more: 'Mostrar mais',
      moreUnavailable: 'O resto desta lista não está disponível. Procure pelo nome o que falta.',
      restarted: 'A lista foi lida de novo desde o início.',
      truncated: 'A Microsoft só dá os primeiros resultados. Mais uma palavra mostra outros.',
      comesIn: 'A página tenta de novo sozinha dentro de {{n}} {{n:segundo|segundos}}.',
      retry: 'Tentar novamente',
      backToStart: 'Voltar ao início da lista',
      searchLabel: 'Procurar no OneDrive',
      noneYet: 'Nada deste tipo até agora, mas a lista continua.',
      shared: 'Partilhado',
      nameTaken: 'Este nome já está a ser usado aqui.',
      nameInvalid:
        'A Microsoft não aceita este nome. Retire {{marks}} e os espaços no início e no fim.',
      renameWhy: {
        changed: 'Foi alterado entretanto. Tente novamente.',
        locked: 'Alguém o tem aberto. Tente de novo quando estiver fechado.',
        retained: 'A sua organização conserva-o tal como está.',
        forbidden: 'Não o pode alterar.',
      },
      deletion: {
        delete: 'Eliminar',
        reading: 'A ler o resto da pasta…',
        says: {
          folder: 'Eliminar a pasta «{{name}}»?',
          file: 'Eliminar «{{name}}»?',
          many: 'Eliminar {{n}} {{n:elemento|elementos}}?',
          bin: 'Vai para a reciclagem do OneDrive e pode ser restaurado a partir daí.',
          binMany: 'Vão para a reciclagem do OneDrive e podem ser restaurados a partir daí.',
          binSite: 'Vai para a reciclagem do site e pode ser restaurado a partir daí.',
          binSiteMany: 'Vão para a reciclagem do site e podem ser restaurados a partir daí.',
          sharedLoses: 'As pessoas com quem é partilhado perdem o acesso.',
          sharedLosesMany: 'As pessoas com quem alguns são partilhados perdem o acesso.',
        },
        progress: '{{done}} de {{n}} concluídos',
        done: '{{n}} {{n:elemento eliminado|elementos eliminados}}',
        bin: 'Abrir a reciclagem',
        kept: '{{n}} {{n:elemento não foi eliminado|elementos não foram eliminados}}:',
        why: {
          connection: 'ligue primeiro de novo a sua conta Microsoft',
          organization: 'a sua organização não o permite',
          changed: 'alterado entretanto; veja-o antes de o eliminar',
          locked: 'alguém o tem aberto; tente de novo quando estiver fechado',
          retained: 'a sua organização conserva-o',
          forbidden: 'não o pode eliminar',
          throttled: 'a Microsoft está a receber demasiados pedidos; tente dentro de um minuto',
          unavailable: 'a Microsoft não responde; tente mais tarde',
          sign_in: 'inicie primeiro sessão de novo no Dovrane',
          not_found: 'já não está lá',
          unconfigured: 'os ficheiros da Microsoft não estão disponíveis aqui',
        },
      },
    },
  },
  interrupt: {
    confirm: {
      andOthers: 'e mais {{n}}',
    },
  },
  library: {
    chooseFolder: 'Escolher toda a pasta',
    openInApp: 'Abrir no {{app}}',
    openFolderInApp: 'Abrir esta pasta no {{app}}',
    attachTooMany: 'Uma conversa começa com {{n}} ficheiros no máximo.',
    short: {
      link: 'Associar',
      import: 'Copiar para aqui',
    },
    m365LinkToMine: 'Adicionar uma ligação aos meus ficheiros',
    m365ImportCopy: 'Adicionar uma cópia aos meus ficheiros',
    m365NoSite: 'Nenhum site está aberto para si',
    m365Site: 'Site do SharePoint',
    m365NoLibrary: 'Este site não tem bibliotecas de documentos',
    m365Libraries: 'Bibliotecas de documentos',
    detailsUnread: 'A Microsoft não respondeu. Tente novamente daqui a pouco.',
    m365Versions: 'Versões',
    m365LinkAnyone: 'Qualquer pessoa com a ligação',
    m365LinkOrganization: 'A organização, com a ligação',
    m365LinkUsers: 'Pessoas escolhidas, com a ligação',
    m365LinkExisting: 'Quem já tinha acesso, com a ligação',
    m365LinkOther: 'Outra ligação',
    m365External: 'Pessoa externa',
    m365Everyone: 'Toda a organização',
    m365Group: 'Um grupo',
    m365OtherAccess: 'Outro acesso',
    m365Inherited: 'através de uma pasta acima',
  },
  libraryLink: {
    title: 'Adicionar «{{name}}» aos seus ficheiros',
    titleUnread: 'Adicionar um ficheiro da Microsoft',
    close: 'Fechar',
    legend: 'Como adicioná-lo?',
    link: {
      label: 'Uma ligação',
      note: 'Sempre atualizada',
      text: 'O ficheiro fica na Microsoft e abre-se lá.',
      submit: 'Adicionar a ligação',
    },
    copy: {
      label: 'Uma cópia',
      text: 'Um documento seu, que já não segue o original.',
      unsupported: 'Este ficheiro não pode ser copiado para aqui.',
      submit: 'Copiar',
    },
    rights: 'Quem o pode abrir na Microsoft não muda.',
    cancel: 'Cancelar',
    pending: {
      title: 'A cópia está a caminho.',
      text: 'Demora ainda cerca de {{seconds}} s. A página verifica sozinha se já chegou.',
      long: 'Demora mais do que o previsto. Verifique mais tarde se já chegou.',
      retry: 'Verificar agora',
    },
    refusal: {
      not_found: 'A Microsoft já não encontra este ficheiro.',
      forbidden: 'Já não tem acesso a este ficheiro. Peça-o a quem ele pertence.',
      not_a_file: 'Uma pasta não pode ser adicionada, só os seus ficheiros.',
      not_a_document_type:
        'Ficheiros deste tipo não podem ser copiados. Adicione antes uma ligação.',
      reconnect: 'Ligue novamente a sua conta Microsoft para chegar a este ficheiro.',
      not_connected:
        'Nenhuma conta Microsoft está ligada. Ligue a sua para chegar a este ficheiro.',
      reauthorize: 'O acesso aos seus ficheiros da Microsoft não foi renovado.',
      throttled:
        'A Microsoft está a receber demasiados pedidos. Tente novamente dentro de um minuto.',
      storage_quota_exceeded:
        'Já não há espaço para uma cópia. Liberte algum ou adicione uma ligação.',
      organization_forbids_service:
        'A sua organização não permite que o Dovrane leia estes ficheiros.',
      organization_tenant_only: 'A sua organização só admite as suas próprias contas Microsoft.',
      failed: 'Isto não funcionou. Tente novamente daqui a pouco.',
    },
    looking: 'A perguntar à Microsoft…',
    there: 'Este ficheiro está na Microsoft. Abre-se lá, sempre atualizado.',
  },
});
