import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/visit.ts';

export default translationOf<typeof french>()({
  invite: {
    title: 'Convite',
    by: '{{who}} partilha isto consigo',
    untitled: 'Sem título',
    openFolder: 'Abrir a pasta',
    openArtifact: 'Abrir',
    notFound: 'Este convite não existe, ou já não existe.',
    expired: 'Este convite expirou. Peça um novo.',
    emailMismatch: 'Este convite é para outra pessoa. Inicie sessão com o endereço que o recebeu.',
    emailUnverified: 'O seu endereço de e-mail tem de ser confirmado primeiro.',
    failed: 'Não foi possível abrir o convite. Tente novamente.',
    reopen: 'Não resultou. Volte a abrir o convite a partir do e-mail.',
    toShared: 'Ver o que é partilhado consigo',
    opening: 'A abrir o convite…',
  },
  sharedLink: {
    goneTitle: 'Esta ligação já não leva a lado nenhum',
    goneBody: 'Expirou, ou quem a criou retirou-a.',
    signInTitle: 'Inicie sessão para abrir esta ligação',
    signInBody: 'É para quem tem uma conta.',
    passwordTitle: 'Esta ligação está protegida',
    password: 'Palavra-passe',
    wrong: 'Essa não é a palavra-passe.',
    waits: 'Demasiadas tentativas. Pode tentar novamente dentro de {{minutes}} min.',
    empty: 'Ainda não há nada aqui.',
    noPreview: 'Este ficheiro não pode ser mostrado aqui.',
    toApp: 'Abrir no Dovrane',
  },
});
