import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';

const TEXT =
  'A river begins where water finds the lowest way. It takes sand and stones along, and leaves them where it grows slow. ';

/** For whoever builds: as long as one wants, with what its address says of reading, as in "?sections=200&navMode=scroll". */
export const sampleLesson = (
  sectionCount: number,
  said: Readonly<Record<string, string>>,
): Stored => ({
  id: `sample-${sectionCount}`,
  title: 'How rivers shape the land',
  subtitle: 'From the spring to the sea',
  author: 'Ada Lovelace',
  locale: 'en',
  coverStyle: 'waves',
  ...said,
  meta: { description: 'What water does to stone.', organization: 'School of Rivers', ...said },
  sections: Array.from({ length: sectionCount }, (_, at) => ({
    id: `section-${at + 1}`,
    title: `Station ${at + 1}`,
    subtitle: at === 0 ? 'Where it begins' : '',
    part: at === 0 ? 'Mountains' : at === 2 ? 'Plains' : '',
    kind: at === sectionCount - 1 ? 'quiz' : 'content',
    blocks: [
      ...Array.from({ length: Number(said['blocks']) || 4 }, (_, block) => ({
        type: 'paragraph',
        props: { text: TEXT.repeat(1 + ((at + block) % 4)) },
      })),
      ...(at === sectionCount - 1
        ? [
            {
              type: 'mcq',
              props: {
                question: 'Where does a river leave its sand?',
                options: [
                  { text: 'Where it grows slow', correct: true },
                  { text: 'At its spring' },
                ],
              },
            },
          ]
        : []),
    ],
  })),
});
