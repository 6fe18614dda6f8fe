import type { Area } from '#lib/area/area.ts';
import type { LessonAssistantTexts } from './editing/assistant/assistantTexts.ts';
import type { LessonBlogTexts } from './editing/blog/blogTexts.ts';
import type { BlockEditorTexts } from './editing/blockEditors/texts/blockTexts.ts';
import type { LessonHostTexts } from './editing/host/texts/hostTexts.ts';
import type { LessonReviewTexts } from './editing/review/texts/reviewTexts.ts';
import type { LessonLinkTexts } from './editing/links/linkTexts.ts';
import type { LessonEditorTexts } from './editing/texts/lessonWords.ts';
import type { assistantRoutes, blogRoutes } from './channels.ts';
import type french from './texts/fr.ts';

export interface Lessons {
  texts:
    | typeof french
    | LessonEditorTexts
    | BlockEditorTexts
    | LessonHostTexts
    | LessonReviewTexts
    | LessonAssistantTexts
    | LessonLinkTexts
    | LessonBlogTexts;
  channels: typeof assistantRoutes & typeof blogRoutes;
}

/** Lessons, whose sections follow each other. */
export const lessons: Area<Lessons> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: {
      'blog:posts': 'api',
      'blog:publish': 'api',
      'blog:takeDown': 'api',
      'lesson:askAssistant': 'api',
    },
    async rows() {
      const { assistantRoutes, blogRoutes } = await import('./channels.ts');
      return { ...assistantRoutes, ...blogRoutes };
    },
  },
  kinds: [
    {
      kind: 'dvf',
      labelKey: 'common.flow',
      glyph: 'flow',
      hue: 'flow',
      isVersioned: true,
      filter: { labelKey: 'artifacts.filterFlows', place: 2 },
      category: 'flow',
      exports: ['html_standalone', 'scorm2004', 'scorm12', 'cmi5', 'html_single_file'],
      download: 'web_package',
    },
  ],
  opens: async () => (await import('./opens.ts')).lessonViews,
  makes: async () => (await import('./making/makings.ts')).lessonMakings,
  viewers: [{ key: 'flow', view: () => import('./viewer/FlowViewer.svelte') }],
  fileViews: [{ of: '.dvf', load: () => import('./viewer/LessonFile.svelte') }],
};
