import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonLinks: {
    collabLink: 'Ligação para escrever em conjunto',
    collabLinkHint: 'Para as pessoas com quem a lição é partilhada. As outras não a encontram.',
    invite: 'Partilhar com alguém…',
    publicShareLinks: 'Ligações públicas',
    linkPermission: 'O que a ligação permite',
    may: { viewer: 'Ler', commenter: 'Comentar', editor: 'Editar' },
    given: {
      viewer: 'Leitura',
      commenter: 'Comentários',
      editor: 'Edição',
      suggester: 'Sugestões',
    },
    create: 'Criar uma ligação',
    creating: 'A criar…',
    sharesLoadFailed: 'Não foi possível carregar as ligações.',
    publicLink: 'Ligação pública',
    copy: 'Copiar',
    copied: 'Copiado',
    revoke: 'Desativar a ligação',
  },
});
