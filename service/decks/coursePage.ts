import type { Hono } from 'hono';
import type { Env } from '../common/service.ts';

/**
 * For tests of the client: `GET /test/course?page=/thread/…` shows that page within a course, as a
 * learning platform does, and says below it how far somebody has come. Their browser keeps it.
 */
export function mountCoursePage(app: Hono<Env>): void {
  app.get('/test/course', (c) => c.html(PAGE));
  app.get('/test/course.js', (c) =>
    c.body(`(${hostCourse})()`, 200, { 'Content-Type': 'text/javascript' }),
  );
}

const PAGE = `<!doctype html>
<html lang="en">
  <title>Course</title>
  <style>
    body { display: grid; grid-template-rows: 1fr auto; height: 100vh; margin: 0 }
    iframe { width: 100%; height: 100%; border: 0 }
  </style>
  <iframe title="Lesson"></iframe>
  <output></output>
  <script src="/test/course.js"></script>
</html>`;

/** Runs in the browser, so it can use nothing that stands around it. */
function hostCourse(): void {
  const KEY = 'test-course';
  const kept = JSON.parse(localStorage.getItem(KEY) ?? '{}');
  const tell = () => {
    const share = Math.round(100 * (kept.progress ?? 0));
    const told = document.querySelector('output');
    if (told) told.textContent = kept.completed ? 'Completed' : `${share} % seen`;
  };
  const host = {
    connected: true,
    state: kept,
    setLocation: (location: string) => (kept.lastLocation = location),
    setProgress: (share: number) => (kept.progress = share),
    score: (raw: number) => (kept.score = raw),
    completed: () => (kept.completed = true),
    suspend(data: unknown) {
      kept.lessonState = data;
      return host;
    },
    answer: (id: string, result: string) => (kept.answers = { ...kept.answers, [id]: result }),
    commit() {
      localStorage.setItem(KEY, JSON.stringify(kept));
      tell();
    },
  };
  tell();
  const lesson = document.querySelector('iframe');
  if (!lesson) return;
  // Each page that opens in it has a window of its own.
  lesson.addEventListener('load', () => {
    Object.assign(lesson.contentWindow ?? {}, { DovraneCourse: host });
  });
  lesson.src = new URLSearchParams(location.search).get('page') ?? '/';
}
