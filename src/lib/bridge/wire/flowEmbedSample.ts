// The lesson of the page /flow-embed-test, which shows that the editor of lessons starts and meets others.

export const FLOW_EMBED_DOC = 'flow-embed-test-doc';

/** Opens the room of that page, in a service that is started for tests alone. */
export const FLOW_EMBED_TOKEN = 'elk-moss-raven';

const name = { title: "Flow d'essai (embed)", locale: 'fr' };
const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });

export const FLOW_EMBED_SAMPLE = {
  meta: { ...name, translationKey: 'flow-embed-test', slug: 'flow-embed-test' },
  flow: {
    ...name,
    id: 'flow-embed-test',
    theme: 'corporate',
    sections: [
      {
        id: 's1',
        title: 'Section 1',
        blocks: [
          paragraph("Bloc A — édité par l'onglet A."),
          paragraph("Bloc B — édité par l'onglet B."),
        ],
      },
    ],
  },
};
