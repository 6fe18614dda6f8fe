import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Os ficheiros do OneDrive e do SharePoint junto dos seus',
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
        'O Dovrane deixa de ler os seus ficheiros e as ligações entre os seus ficheiros já não se abrem aqui. Na Microsoft nada muda, e as cópias ficam.',
      result: {
        connected: 'A sua conta Microsoft está ligada.',
        scope_declined:
          'A conta está ligada, mas sem acesso aos seus ficheiros. Ligue-a de novo e permita tudo o que é pedido.',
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
    },
  },
});
