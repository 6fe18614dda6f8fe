import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about:
        'Os ficheiros do OneDrive e do SharePoint junto dos seus, e os seus e-mails do Outlook',
      state: {
        connected: 'Ligado',
        reconnect: 'Acesso terminado',
        none: 'Não ligado',
      },
      unread: 'Neste momento não se sabe que contas estão ligadas.',
      openFiles: 'Ver os ficheiros',
      withdraw: 'Desligar',
      withdrawTitle: 'Desligar a conta Microsoft?',
      withdrawCancel: 'Mantê-la',
      withdrawBody:
        'O Dovrane deixa de ler os seus ficheiros e e-mails, e as ligações entre os seus ficheiros já não se abrem aqui. Na Microsoft nada muda, e as cópias ficam.',
      result: {
        connected: 'A sua conta Microsoft está ligada.',
        scope_declined:
          'Nem tudo o que era pedido foi permitido, por isso nada mudou. Tente novamente e permita tudo.',
        other_account: 'Era outra conta e não a que está ligada. Desligue primeiro essa.',
        consent_denied:
          'Nada foi ligado: o acesso foi recusado. Pode tentar novamente em qualquer altura.',
        session_ended: 'A ligação demorou demasiado. Comece de novo.',
        provider_unavailable: 'A Microsoft não responde. Tente mais tarde.',
        connection_failed: 'Não foi possível ligar a conta. Tente novamente daqui a pouco.',
        resource_not_allowed_by_organization:
          'A sua organização não permite este acesso. Quem a administra pode alterar isso.',
        account_not_of_the_organization_tenant:
          'Esta conta não é da sua organização. Use a que ela lhe deu.',
        resource_not_for_personal_accounts:
          'Isto só funciona com uma conta do trabalho ou da escola.',
        withdrawn: 'A conta Microsoft foi desligada.',
        withdraw_cancelled: 'A conta Microsoft continua ligada.',
        withdraw_failed: 'Não foi possível desligar a conta. Tente novamente daqui a pouco.',
      },
      mailbox: {
        label: 'Caixa de correio do Outlook',
        about: 'Ler e escrever os seus e-mails no Dovrane',
        waits: 'A conta dela já não está ligada',
        add: 'Adicionar a caixa',
        write: 'Permitir mover e-mails e enviar e-mails grandes',
        writeHint: 'Ainda não pode mover e-mails nem enviar e-mails grandes',
        added: 'Adicionada',
        none: 'Não adicionada',
      },
      runs: {
        label: 'Os seus agentes',
        about: 'Acesso a ficheiros e e-mails; perguntam antes de alterar algo',
        allow: 'Permitir',
        stop: 'Deixar de permitir',
        yes: 'Permitido',
        files: 'Só ficheiros',
        no: 'Não permitido',
      },
      outlook: {
        added: 'A caixa de correio da sua conta Microsoft está ligada.',
        unconfigured: 'Aqui não se podem adicionar caixas de contas Microsoft.',
        not_lent:
          'A caixa não foi adicionada: ler e enviar e-mails não foi permitido. Tente novamente e permita ambos.',
        reconnect: 'Ligue de novo a conta Microsoft antes de adicionar a caixa dela.',
        expired: 'Demorou demasiado. Adicione a caixa novamente.',
        denied:
          'A caixa não foi adicionada: o acesso foi recusado. Pode tentar novamente em qualquer altura.',
        choose_organization:
          'A conta pertence a várias organizações e nenhuma foi escolhida para a caixa.',
        failed: 'Não foi possível adicionar a caixa. Tente novamente daqui a pouco.',
      },
      grant: {
        granted: 'Os seus agentes já podem usar a sua conta Microsoft.',
        unconfigured: 'Aqui os agentes não podem usar contas Microsoft.',
        expired: 'Entretanto a sua sessão terminou. Permita novamente.',
        denied: 'Os seus agentes continuam sem poder usar a conta: o acesso foi recusado.',
        other_account:
          'Era outra conta e não a que está ligada. Os seus agentes não podem usar nenhuma das duas.',
        choose_organization:
          'A conta pertence a várias organizações e nenhuma foi escolhida para os seus agentes.',
        failed: 'Não foi possível guardar. Tente novamente daqui a pouco.',
      },
    },
  },
});
