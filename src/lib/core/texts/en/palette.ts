import type { palette as french } from '../fr/palette.ts';
import { translationOf } from '../dictionary.ts';

export const palette = translationOf<typeof french>()({
  title: 'Search everything',
  placeholder: 'A conversation, a page, an action…',
  hint: 'Type a few letters.',
  nothing: 'Nothing found',
  conversation: 'Conversation',
  groups: {
    act: 'Actions',
    patient: 'Patients',
    tariff: 'Tariff items',
    artifact: 'Documents',
    go: 'Go to',
  },
});
