import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/errorPage.ts';

export default translationOf<typeof french>()({
  errorPage: {
    retry: 'Tentar novamente',
    back: 'Voltar às conversas',
    backToActivity: 'Voltar à atividade',
    backToArtifacts: 'Voltar aos meus documentos',
    backToCampaigns: 'Voltar às campanhas',
    backToCheckpoints: 'Voltar às verificações',
    backToKnowledge: 'Voltar às bases de conhecimento',
    backToMemory: 'Voltar à memória',
    backToPatients: 'Voltar aos pacientes',
    backToPrograms: 'Voltar aos programas',
    backToProjects: 'Voltar aos projetos',
    backToRevision: 'Voltar à revisão',
    backToSites: 'Voltar aos sites',
    backToThread: 'Voltar à conversa',
    missingTitle: 'Esta página não existe',
    missingBody: 'O endereço pode estar incompleto ou a página pode ter mudado de lugar.',
    brokenTitle: 'Não foi possível abrir esta página',
    brokenBody: 'A falha é nossa. O que guardou não foi afetado.',
    rateLimitedTitle: 'Demasiados pedidos ao mesmo tempo',
    rateLimitedBody: 'Aguarde um momento e tente novamente.',
    rateLimitedBodyWithWait: 'Tente novamente dentro de {{seconds}} {{seconds:segundo|segundos}}.',
    unavailableTitle: 'Esta página não está disponível neste momento',
    threadUnavailableTitle: 'Esta conversa não está disponível neste momento',
    unavailableBody:
      'O serviço não responde. Os seus dados estão seguros; tente novamente dentro de momentos.',
  },
});
