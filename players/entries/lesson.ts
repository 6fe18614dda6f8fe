import '../../ui/src/styles/motion.css';
import './lesson.css';
import { lessonInEntry, readLesson, type Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { mount } from 'svelte';
import { applyTheme } from '../lesson/look/applyTheme.ts';
import { bootOfflineIcons } from '../lesson/look/offlineIcons.ts';
import { followLinksWithin } from '../lesson/page/followLinksWithin.ts';
import { lessonFolder, loadLessonData, showLoadError } from '../lesson/page/loadLessonData.ts';
import LessonPage from '../lesson/page/LessonPage.svelte';

// A page of its own that plays one lesson: `<div id="app"></div>`, and the lesson as `loadLessonData` finds it. It is built as
// one classic script with its styles within, so that it also runs from a folder on a disk.

/** Read at once: a script is the current one only while it begins. */
const script =
  document.currentScript instanceof HTMLScriptElement ? document.currentScript.src : '';
const { pathname, origin } = new URL(script || 'about:blank');
/** Beside the player; only lessons with diagrams need it. */
const diagrams = URL.parse('diagrams.js', script || document.baseURI)?.href ?? 'diagrams.js';
const service = pathname === '/players/lesson.js' && origin !== 'null' ? origin : undefined;

async function start(): Promise<void> {
  const target = document.getElementById('app') ?? document.body;
  try {
    bootOfflineIcons();
    followLinksWithin(document);
    const lesson = readLesson(lessonInEntry(await loadLessonData()));
    if (!lesson) throw new Error('The lesson has no sections');
    const root = document.documentElement;
    if (lesson.locale) root.lang = lesson.locale;
    if (lesson.title) document.title = lesson.title;
    const captured = capturedSection(lesson);
    // What is drawn outside of the player takes its colours from there.
    applyTheme(root, captured?.themeId ?? lesson.theme, captured?.paletteId ?? lesson.palette);
    // Lessons without a name are told apart by their addresses.
    const id = lesson.id || location.pathname + location.search;
    const props = {
      lesson: { ...lesson, id },
      folder: lessonFolder(),
      service,
      diagrams,
      captured,
    };
    mount(LessonPage, { target, props });
  } catch (error) {
    console.error(error);
    showLoadError(target, error);
  }
}

/** "?section=2" shows that section alone, and "&theme=dark&palette=plum" in another look than the lesson's own. */
function capturedSection({ theme, palette }: Lesson) {
  const asked = new URLSearchParams(location.search);
  const section = asked.get('section');
  if (section === null) return undefined;
  const themeId = asked.get('theme') || theme;
  // A palette belongs to its theme.
  const paletteId = asked.get('palette') || (themeId === theme ? palette : '');
  return { sectionIndex: Number(section), themeId, paletteId };
}

if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
else void start();
