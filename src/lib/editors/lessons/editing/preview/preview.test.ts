import { filesOfLesson } from '@dovrane/engines/lessons/flow/files.ts';
import { expect, test } from 'vitest';
import { lessonPreviewHtml } from './lessonPreviewHtml.ts';
import { withWebFiles } from './withWebFiles.ts';

test('no word of a lesson ends the script that holds it, or the title', () => {
  const lesson = { title: '</script><b> & \u2028' };
  const html = lessonPreviewHtml({
    lesson,
    title: 'a "b" & <c>',
    lang: 'fr',
    playerScript: 'https://host.example/players/lesson.js',
    theme: 'dark',
  });
  const [, json = ''] = /id="lesson-data">(.*)<\/script>/.exec(html) ?? [];
  expect(json).not.toMatch(/[<>&\u2028]/);
  expect(JSON.parse(json)).toEqual(lesson);
  expect(html).toContain('<title>a &quot;b&quot; &amp; &lt;c&gt;</title>');
  expect(html).toContain('<html lang="fr" data-theme="dark">');
});

test('what a lesson shows from the web becomes its files, but for films of film sites', () => {
  const web = 'https://host.example/a.png';
  const film = 'https://youtu.be/abcdefghijk';
  const image = (value: string, mode = 'url') => ({
    type: 'image',
    props: { image: { mode, value } },
  });
  const { lesson, addresses } = withWebFiles({
    cover: JSON.stringify({ mode: 'url', value: web }),
    sections: [
      {
        narration: { mode: 'url', value: 'https://host.example/a.mp3' },
        blocks: [
          image(web),
          image('media/b.png', 'asset'),
          { type: 'video', props: { video: film } },
          { type: 'button', props: { href: web } },
        ],
      },
    ],
  });
  expect([...filesOfLesson(lesson)]).toEqual(['web/1', 'web/2', 'media/b.png']);
  expect(addresses.get('web/1')).toBe(web);
  expect(JSON.stringify(lesson)).toContain(`"video":"${film}"`);
  expect(JSON.stringify(lesson)).toContain(`"href":"${web}"`);
});
