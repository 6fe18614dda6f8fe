import type { Plugin } from 'vite';
import { ILLUSTRATION_THEMES } from '../../src/lib/editors/decks/editing/pictures/illustrations/illustrationThemes.ts';
import { SUBJECTS } from '../../src/lib/editors/decks/editing/pictures/illustrations/subjects/all.ts';
import { writeIllustration } from '../../src/lib/editors/decks/editing/pictures/illustrations/writeIllustration.ts';

const FOLDER = 'slides/illustrations';

/** Each subject in every design of presentations, and the list that people search. */
function* files(): Generator<[name: string, content: string]> {
  const subjects = Object.entries(SUBJECTS);
  const list = subjects.map(([id, { label, concept, tags }]) => ({
    id,
    label,
    concept,
    subjectTags: tags.split(' '),
  }));
  yield [`${FOLDER}/compositions.json`, JSON.stringify(list)];
  for (const theme of ILLUSTRATION_THEMES) {
    for (const [id, { drawing }] of subjects) {
      yield [`${FOLDER}/svg/${theme}/${id}.svg`, writeIllustration(drawing, theme)];
    }
  }
}

/** Draws our illustrations when the client is built. */
export const illustrationFiles: Plugin = {
  name: 'illustration-files',
  configureServer(server) {
    const drawn = new Map(files());
    server.middlewares.use((request, response, next) => {
      const name = request.url?.slice(1) ?? '';
      const content = drawn.get(name);
      if (content === undefined) return next();
      const type = name.endsWith('.svg') ? 'image/svg+xml' : 'application/json';
      response.setHeader('Content-Type', type);
      response.end(content);
    });
  },
  generateBundle() {
    if (this.environment.name !== 'client') return;
    for (const [fileName, source] of files()) this.emitFile({ type: 'asset', fileName, source });
  },
};
