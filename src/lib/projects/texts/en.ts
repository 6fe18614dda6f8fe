import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  projectsColumn: {
    label: 'Your projects',
    search: 'Search projects',
    found: '{{n}} {{n:project|projects}} found',
    noMatch: 'No project has that name.',
    none: 'No projects yet.',
    failed: 'Your projects couldn’t be loaded.',
    createTitle: 'New project',
    createLead:
      'A project gathers conversations and files, with instructions that its agents always follow.',
    name: 'Name',
    instructions: 'Instructions for agents',
    instructionsHint: 'Optional. You can change them at any time.',
    create: 'Create project',
    createFailed: 'The project couldn’t be created. Try again in a moment.',
    choose: 'Open a project',
    chooseText: 'Its conversations, files and instructions show up here.',
    archivedTitle: 'Archived projects',
    archivedText: 'They keep their conversations and files, and can come back at any time.',
    archivedNone: 'No archived projects',
    archivedOn: 'Archived on {{date}}',
    restore: 'Restore',
  },
  projectPage: {
    unreadable: 'This project couldn’t be loaded.',
    deleted: 'This project was deleted.',
    archived: 'This project is archived.',
    next: 'Next dates',
    aside: 'Instructions and files',
    instructions: 'Instructions',
    instructionsEdit: 'Edit instructions',
    instructionsEmpty: 'What agents must always heed here.',
    instructionsWrite: 'Write instructions',
    changedElsewhere:
      'The instructions were changed elsewhere in the meantime. If you save, your text replaces them.',
    instructionsNow: 'Instructions now',
    instructionsNone: 'There are none any more.',
    filter: 'State',
    search: 'Search this project',
    pinned: 'Pinned',
    threadsFailed: 'The conversations couldn’t be loaded.',
    threadsNone: 'No conversations here yet.',
    threadsNoMatch: 'No conversation matches.',
    byAssistant: 'Answered by an agent',
    byPerson: 'From {{name}}',
    nobody: 'Nothing said yet',
  },
  contextMenu: {
    editDescription: 'Edit description',
    confirmArchive: 'Archive “{{name}}”?',
    confirmArchiveText:
      'It leaves your lists, with its instructions and files. You’ll find it among the archived projects.',
    confirmDelete: 'Delete “{{name}}”?',
    confirmDeleteText:
      'Its instructions, files and dates are gone for good. Its conversations and documents stay, outside of any project.',
  },
});
