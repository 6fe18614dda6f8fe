import type { Page, Route } from '@playwright/test';
import sharp from 'sharp';

const OPENVERSE = 'https://api.openverse.org';
const COMMONS = 'https://commons.wikimedia.org';
const COMMONS_PICTURES = 'https://upload.wikimedia.org';

const picture = sharp({
  create: { width: 320, height: 200, channels: 3, background: '#2a7f62' },
}).png();

/** Who may read an answer; without a word of it, Playwright lets everybody. */
const OPEN = { 'Access-Control-Allow-Origin': '*' };
const CLOSED = { 'Access-Control-Allow-Origin': OPENVERSE };

/**
 * Answers for the outside services that find free pictures, so that no request leaves the machine. Openverse finds one
 * that can be read, one that can only be shown and one without a picture; Commons finds one, and for "broken" it answers
 * with a page.
 */
export async function playPictureServices(page: Page): Promise<void> {
  await page.route(`${OPENVERSE}/v1/images/?*`, (route) =>
    route.fulfill({
      headers: OPEN,
      json: {
        results: [
          hit('lake', 'Mountain lake', `${OPENVERSE}/v1/images/lake/thumb/`),
          hit('closed', 'Closed lake', `${OPENVERSE}/v1/images/closed/thumb/`),
          hit('lost', 'Lost lake', null),
        ],
      },
    }),
  );
  await page.route(`${OPENVERSE}/v1/images/lake/thumb/`, (route) => show(route, OPEN));
  await page.route(`${OPENVERSE}/v1/images/closed/thumb/`, (route) => show(route, CLOSED));
  await page.route(`${COMMONS}/w/api.php?*`, (route) => {
    const isBroken = route.request().url().includes('broken');
    return isBroken
      ? route.fulfill({ headers: OPEN, contentType: 'text/html', body: '<p>Too many requests' })
      : route.fulfill({ headers: OPEN, json: { query: { pages: { 7: sunset } } } });
  });
  await page.route(`${COMMONS_PICTURES}/**`, (route) => show(route, OPEN));
}

const hit = (id: string, title: string, thumbnail: string | null) => ({
  id,
  title,
  thumbnail,
  creator: 'Mia Berger',
  license: 'by',
  foreign_landing_url: `https://pictures.example/${id}`,
  width: 320,
  height: 200,
});

const sunset = {
  pageid: 7,
  title: 'File:Sunset over Bern.jpeg',
  imageinfo: [
    {
      thumburl: `${COMMONS_PICTURES}/sunset.png`,
      descriptionurl: `${COMMONS}/wiki/File:Sunset_over_Bern.jpeg`,
      thumbwidth: 320,
      thumbheight: 200,
      extmetadata: {
        LicenseShortName: { value: 'CC BY-SA 4.0' },
        Artist: { value: '<a href="https://example.org">Lena &amp; Sons</a>' },
      },
    },
  ],
};

const show = async (route: Route, headers: Record<string, string>) =>
  route.fulfill({ headers, contentType: 'image/png', body: await picture.clone().toBuffer() });
