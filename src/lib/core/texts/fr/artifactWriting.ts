export const artifactWriting = {
  open: 'Ouvrir',
  doneSections: '{{n}} {{n:section écrite|sections écrites}}',
  doneSlides: '{{n}} {{n:diapositive écrite|diapositives écrites}}',
  doneBoards: '{{n}} {{n:planche dessinée|planches dessinées}}',
  donePages: '{{n}} {{n:page écrite|pages écrites}}',
  slide: 'Diapositive {{n}}',
  slideOf: 'Diapositive {{n}} sur {{count}}',
  slideOfNamed: 'Diapositive {{n}} sur {{count}} : {{title}}',
  page: 'Page {{n}}',
  pageOf: 'Page {{n}} sur {{count}}',
  unit: {
    heading: 'Écrit « {{title}} »',
    sheet: 'Remplit la feuille « {{title}} »',
    slide: 'Compose la diapositive « {{title}} »',
    board: 'Dessine la planche « {{title}} »',
    page: 'Écrit la page « {{title}} »',
  },
} as const;
