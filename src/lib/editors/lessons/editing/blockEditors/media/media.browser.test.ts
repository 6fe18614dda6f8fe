import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { lessonTexts } from '../../texts/lessonWords.ts';
import BlockEditorHost from '../BlockEditorHost.svelte';
import { blockTexts } from '../texts/blockTexts.ts';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
const invoke = vi.fn();
const upload = vi.fn();

beforeAll(async () => {
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  await speak('en');
  await bringTexts(lessonTexts, ...blockTexts);
});
afterAll(() => delete window.dovrane);
beforeEach(() => {
  invoke.mockReset();
  upload
    .mockReset()
    .mockImplementation(({ name }: File) => Promise.resolve({ key: `media/${name}` }));
});

const kept = (value: string, more = {}) => ({ mode: 'asset', value, alt: '', ...more });
const lesson = {
  sections: [
    { blocks: [{ type: 'image', props: { image: kept('media/sea.png', { alt: 'Sea' }) } }] },
  ],
};

async function open(type: string, props: Stored = {}, variant = '') {
  let now = props;
  const screen = await render(BlockEditorHost, {
    block: { type, variant, props },
    media: { addressOf: () => PIXEL, upload, lesson: () => lesson },
    onProps: (next) => (now = next),
  });
  const slot = (at = 0) => screen.container.querySelectorAll('.be-slot')[at];
  return {
    ...screen,
    said: () => now,
    slot,
    choose: (name: string, mime: string, at = 0) => {
      const input = slot(at)?.querySelector('input[type=file]');
      if (!input) throw new Error('Nothing can be chosen there');
      return userEvent.upload(input, new File(['a'], name, { type: mime }));
    },
  };
}
const write = (name: string, text: string) =>
  page.getByRole('textbox', { name, exact: true }).fill(text);
const press = (name: string) => page.getByRole('button', { name, exact: true }).click();

test('each block is filled where it stands', async () => {
  const cover = await open('hero_cover', { eyebrow: 'Part 1' });
  await cover.choose('a.png', 'image/png');
  await cover.choose('b.mp4', 'video/mp4', 1);
  await write('Title', 'Rivers');
  await write('Text of the button (optional)', 'Begin');
  expect(cover.said()).toEqual({
    eyebrow: 'Part 1',
    background_image: kept('media/a.png'),
    background_video: kept('media/b.mp4'),
    title: 'Rivers',
    cta_label: 'Begin',
  });
  await cover.unmount();

  const banner = await open('banner', { background_video: kept('media/b.mp4') });
  expect(banner.slot(1)).toBeUndefined();
  await write('Text of the button (optional)', 'Go');
  expect(banner.said()).toMatchObject({ cta: 'Go' });
  await banner.unmount();

  const video = await open('video', { video: { value: 'media/gone.mp4', resolved: '' } });
  // Without a film there is nothing to say of it.
  expect(page.getByRole('textbox', { name: 'Caption (optional)' }).query()).toBeNull();
  await press('9:16');
  await video.choose('b.mp4', 'video/mp4');
  await write('Caption (optional)', 'The mill');
  await video.choose('still.png', 'image/png', 1);
  expect(video.said()).toEqual({
    video: kept('media/b.mp4', { aspectRatio: '9:16' }),
    caption: 'The mill',
    poster: kept('media/still.png'),
  });
  await video.unmount();

  const audio = await open('audio');
  await audio.choose('c.mp3', 'audio/mpeg');
  await write('Title of the sound (optional)', 'Rain');
  expect(audio.said()).toEqual({ audio: kept('media/c.mp3'), title: 'Rain' });
  await audio.unmount();

  const beside = await open('image_text', {}, 'image_right');
  await beside.choose('a.png', 'image/png');
  await write('Text', 'Water falls');
  expect(beside.said()).toEqual({ image: kept('media/a.png'), text: 'Water falls' });
  await beside.unmount();

  const pair = await open('before_after');
  await pair.choose('after.png', 'image/png', 1);
  await write('Caption of the picture before', '1900');
  expect(pair.said()).toEqual({ after: kept('media/after.png'), before_label: '1900' });
  await pair.unmount();

  const attachment = await open('attachment');
  const file = attachment.container.querySelector('input[type=file]');
  if (file) await userEvent.upload(file, new File(['abc'], 'Plan.pdf'));
  await vi.waitFor(() =>
    expect(attachment.said()).toMatchObject({ src: 'media/Plan.pdf', filename: 'Plan.pdf' }),
  );
  await press('Remove');
  await write('Address of the file', 'example.org/a/Map.pdf');
  await userEvent.keyboard('{Enter}');
  expect(attachment.said()).toMatchObject({
    src: 'https://example.org/a/Map.pdf',
    filename: 'Map.pdf',
  });
});

test('pictures of a gallery are added, moved and removed, also while one is on its way', async () => {
  const first = { id: 'im1', image: kept('media/1.png'), caption: 'One' };
  const gallery = await open('gallery_grid', { images: [first] }, 'grid_2');
  await press('Add a picture');
  const late = Promise.withResolvers<{ key: string }>();
  upload.mockReturnValueOnce(late.promise);
  await gallery.choose('2.png', 'image/png', 1);
  await page.getByRole('button', { name: 'Move up' }).nth(1).click();
  late.resolve({ key: 'media/2.png' });
  const second = { id: expect.stringMatching(/^im/), image: kept('media/2.png'), caption: '' };
  await vi.waitFor(() => expect(gallery.said()).toEqual({ images: [second, first] }));

  const several = gallery.container.querySelector('input[multiple]');
  const files = ['3.png', '4.png'].map((name) => new File(['a'], name, { type: 'image/png' }));
  if (several) await userEvent.upload(several, files);
  await expect.element(page.getByRole('listitem').nth(3)).toBeVisible();
  for (let left = 4; left > 0; left -= 1) {
    await page.getByRole('button', { name: 'Delete the picture' }).first().click();
  }
  expect(gallery.said()).toEqual({ images: [] });
});

test('a picture comes from a file, the lesson or the web, is described, and goes', async () => {
  const image = await open('image', { image: { value: 'https://a.example/b.png', width: 9 } });
  const alert = page.getByRole('alert');
  // An address alone asks nobody for anything.
  expect(image.container.querySelector('img')).toBeNull();
  expect(invoke).not.toHaveBeenCalled();
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {});
  invoke.mockRejectedValueOnce(new Error('unreachable'));
  await press('Fetch into the lesson');
  await expect.element(alert).toHaveTextContent('Nothing could be fetched from a.example.');
  invoke.mockResolvedValue(new Blob(['a'], { type: 'image/png' }));
  await press('Fetch into the lesson');
  const fetched = kept('media/a.example.png', { credit: 'a.example' });
  await vi.waitFor(() => expect(image.said()['image']).toEqual(fetched));
  await write('Description of the picture', 'A boat');
  expect(image.said()['image']).toEqual({ ...fetched, alt: 'A boat' });

  await press('Replace…');
  await image.choose('a.mp3', 'audio/mpeg');
  await expect.element(alert).toHaveTextContent('This is no picture.');
  await press('From the lesson');
  await press('Sea');
  expect(image.said()['image']).toEqual(kept('media/sea.png', { alt: 'Sea' }));
  await press('Remove');
  expect(image.said()['image']).toEqual({ mode: 'url', value: '', alt: '' });

  // What was called off does not come after all.
  const late = Promise.withResolvers<{ key: string }>();
  upload.mockReturnValueOnce(late.promise);
  const data = new DataTransfer();
  data.items.add(new File(['a'], 'late.png', { type: 'image/png' }));
  image.slot()?.dispatchEvent(new DragEvent('drop', { dataTransfer: data, bubbles: true }));
  await press('Cancel');
  late.resolve({ key: 'media/late.png' });
  const text = new DataTransfer();
  text.setData('text/plain', 'https://b.example/c');
  image.slot()?.dispatchEvent(new ClipboardEvent('paste', { clipboardData: text, bubbles: true }));
  await vi.waitFor(() =>
    expect(image.said()['image']).toEqual(kept('media/b.example.png', { credit: 'b.example' })),
  );
});

test('films of film sites stay where they are', async () => {
  const video = await open('video');
  await write('Address on the web', 'youtu.be/abcdefghijk');
  await userEvent.keyboard('{Enter}');
  const film = { mode: 'url', value: 'https://youtu.be/abcdefghijk', alt: '' };
  expect(video.said()).toEqual({ video: film });
  expect(invoke).not.toHaveBeenCalled();
  await video.unmount();

  const embed = await open('embed', { height: '0' });
  expect(embed.container.querySelector('.frame')).toBeNull();
  await write('Address of the film', 'https://example.org');
  await expect.element(page.getByText(/Only films/)).toBeVisible();
  await write('Address of the film', 'https://vimeo.com/123');
  await userEvent.keyboard('{Tab}');
  expect(embed.said()).toMatchObject({ url: 'https://player.vimeo.com/video/123' });
  await expect.element(page.getByTitle('Embedded film')).toBeVisible();
});
