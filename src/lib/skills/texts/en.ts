import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  skills: {
    search: 'Search skills',
    domains: 'Area',
    domain: {
      all: 'All',
      engineering: 'Technical',
      analysis: 'Analysis',
      production: 'Creating',
      interaction: 'Exchange',
      ingestion: 'Files',
    },
    enabledOnly: 'Enabled only',
    version: 'Version {{version}}',
    details: 'Use and tools',
    use: 'When to use it',
    tools: 'Tools it uses',
    moreTools: '+{{n}}',
    notSaved: 'The change couldn’t be saved. Try again.',
    notServed: 'Skills aren’t available here.',
    none: 'Agents don’t have any skills yet.',
    noMatch: 'No skill matches these filters.',
    unread: 'The skills couldn’t be loaded.',
  },
});
