import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonBlog: {
    title: 'Publicar no blogue',
    name: 'Título',
    address: 'Endereço',
    addressHint: 'Dê o mesmo endereço às traduções de um artigo.',
    language: 'Língua',
    summary: 'Resumo',
    summaryHint: 'Para os motores de pesquisa',
    tags: 'Palavras-chave',
    tagsHint: 'Separadas por vírgulas',
    picture: 'Imagem acima do texto',
    pictureNumber: 'Imagem {{number}}',
    publish: 'Publicar',
    published: 'Publicado',
    everybody: 'Toda a gente pode ler o artigo neste endereço.',
    copy: 'Copiar o endereço',
    copied: 'Endereço copiado',
    read: 'Ler o artigo',
    left: 'O blogue não pode mostrar: {{blocks}}.',
    isPublished: 'Já publicado nesta língua',
    takeDown: 'Retirar do blogue',
    nothing:
      'Não há nada para publicar: a lição não tem títulos, parágrafos, imagens, citações, listas, caixas nem código.',
    notConverted: 'Um bloco tem um formato inesperado.',
    onlyAdmins: 'Só quem administra o blogue pode publicar.',
    taken: 'Outro artigo já tem este endereço.',
  },
});
