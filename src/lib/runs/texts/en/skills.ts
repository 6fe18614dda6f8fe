import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/skills.ts';

export default translationOf<typeof french>()({
  skill: {
    name: {
      research: 'In-depth research',
      report: 'Report',
      document: 'Document',
      presentation: 'Presentation',
      spreadsheet: 'Spreadsheet',
      graphic: 'Graphic',
      flow: 'Flowchart',
      site: 'Website',
      lesson: 'Lesson',
      video: 'Video',
      review: 'Review',
      translation: 'Translation',
      analysis: 'Data analysis',
    },
    phase: {
      searching: 'Looking for sources',
      reading: 'Reading the sources',
      drafting: 'Writing',
      verifying: 'Checking',
      building: 'Putting it together',
      report: { outline: 'Outlining the report' },
      presentation: { outline: 'Outlining the presentation' },
      site: { check: 'Trying out the site' },
    },
    unit: {
      sources: '{{n}} {{n:source|sources}}',
      pages: '{{n}} {{n:page|pages}}',
      words: '{{n}} {{n:word|words}}',
      slides: '{{n}} {{n:slide|slides}}',
      lines: '{{n}} {{n:line|lines}}',
      tokens: '{{n}} {{n:token|tokens}}',
    },
  },
  uxSkillVerbs: {
    research: { running: 'Researching', done: 'Researched', error: 'Couldn’t finish the research' },
    report: {
      running: 'Writing the report',
      done: 'Wrote the report',
      error: 'Couldn’t write the report',
    },
    document: {
      running: 'Writing the document',
      done: 'Wrote the document',
      error: 'Couldn’t write the document',
    },
    presentation: {
      running: 'Preparing the presentation',
      done: 'Prepared the presentation',
      error: 'Couldn’t prepare the presentation',
    },
    spreadsheet: {
      running: 'Building the spreadsheet',
      done: 'Built the spreadsheet',
      error: 'Couldn’t build the spreadsheet',
    },
    graphic: { running: 'Drawing', done: 'Drew', error: 'Couldn’t draw' },
    flow: {
      running: 'Drawing the flowchart',
      done: 'Drew the flowchart',
      error: 'Couldn’t draw the flowchart',
    },
    site: {
      running: 'Building the site',
      done: 'Built the site',
      error: 'Couldn’t build the site',
    },
    lesson: {
      running: 'Preparing the lesson',
      done: 'Prepared the lesson',
      error: 'Couldn’t prepare the lesson',
    },
    video: {
      running: 'Editing the video',
      done: 'Edited the video',
      error: 'Couldn’t edit the video',
    },
    review: { running: 'Reviewing', done: 'Reviewed', error: 'Couldn’t review' },
    translation: { running: 'Translating', done: 'Translated', error: 'Couldn’t translate' },
    analysis: {
      running: 'Analysing the data',
      done: 'Analysed the data',
      error: 'Couldn’t analyse the data',
    },
  },
});
