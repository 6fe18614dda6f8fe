import type { Scenario, Step } from '../../../area/scenario.ts';

const CHAPTERS = ['The question', 'What people saw', 'What was measured', 'Why it is so', 'Try it'];
const path = 'booklet-{{file}}.md';

function list(done: number): Step {
  const todos = CHAPTERS.map((title, index) => ({
    content: title,
    activeForm: `Writing “${title}”`,
    status: index < done ? 'completed' : index === done ? 'in_progress' : 'pending',
  }));
  return { does: 'use', tool: 'todo_write', words: 'Lists the chapters', with: { todos } };
}

function writeChapter(title: string, index: number): Step[] {
  const text = `## ${title}\n\nWhat can be said about {{subject}} here, in words to be read aloud.\n\n`;
  return [
    { does: 'use', tool: 'LS', words: 'Looks at the files', with: { path: '/' } },
    index === 0
      ? { does: 'use', tool: 'write', words: title, hands: true, with: { path, text } }
      : { does: 'use', tool: 'append', words: title, with: { path, text } },
    { does: 'use', tool: 'read', words: 'Reads it again', with: { path } },
    { does: 'use', tool: 'bash', words: 'Counts the words', with: { command: `wc ${path}` } },
  ];
}

/** Five things to do, with four steps each: work that is longer than a window. */
export const long: Scenario = {
  name: 'long',
  title: 'Long work: five things to do, four steps each',
  steps: [
    {
      does: 'think',
      words:
        'Five short chapters, each with one thing to say. I read every one again before the next.',
    },
    list(0),
    ...CHAPTERS.flatMap((title, index) => [...writeChapter(title, index), list(index + 1)]),
    {
      does: 'say',
      words: `Your booklet on **{{subject}}** has five short chapters now.

Read the second one aloud first: if it holds, the others do too.`,
    },
  ],
};
