import type { Area } from '../area/area.ts';
import { newDocx } from './docx/newDocx.ts';
import { reviseWord, reviseWordMeanwhile } from './example/reviseWord.ts';
import { wordReport } from './example/wordReport.ts';
import { revisingTools } from './revising/revisingTools.ts';
import { wordTools } from './wordTools.ts';

const tools = { ...wordTools, ...revisingTools };
export type WordTools = typeof tools;

/** Documents that people and agents write. */
export const documentsArea: Area = {
  tools,
  toolGroup: { name: 'Word documents', does: 'make, read and revise them' },
  kinds: [
    {
      kind: 'document',
      endings: ['.docx'],
      forAgents: {
        tools: 'Word documents',
        read: 'read_word_document',
        change: 'revise_word_document',
        scenario: 'reviseWord',
      },
    },
  ],
  examples: [reviseWord, reviseWordMeanwhile, wordReport],
  begins: {
    docx: (locale) => newDocx({ title: '', locale }),
    md: () => new Uint8Array(),
  },
};
