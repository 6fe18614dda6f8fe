import { renderInline } from '@dovrane/players/lesson/text/renderInline.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import { html, raw } from 'hono/html';
import type { BlogBlock, BlogPost, BlogSource } from '#lib/bridge/wire/blogPosts.ts';
import { ownMedium, type StoredPost } from './posts.ts';
import { postStyles } from './postStyles.ts';
import { POST_WORDS } from './postWords.ts';

/** A page without scripts, in the language of the post. */
export function postPage({ post, publishedAt }: StoredPost, others: readonly StoredPost[]) {
  const { locale, title, subtitle, excerpt, author, tags, coverImage, blocks, sources } = post;
  const words = POST_WORDS[resolveLocale(locale)];
  /** What stands above the text is not shown once more in it. */
  const again = blocks.find((one) => one.type === 'image' && one.url === coverImage?.url);
  const at = new Date(publishedAt);
  const day = at.toLocaleDateString(locale, { dateStyle: 'long', timeZone: 'UTC' });
  return html`<!doctype html>
    <html lang="${locale}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        ${excerpt ? html`<meta name="description" content="${excerpt}" />` : ''}
        ${others.map(
          (other) =>
            html`<link
              rel="alternate"
              hreflang="${other.post.locale}"
              href="${addressOf(other.post)}"
            />`,
        )}
        <link rel="icon" href="/favicon.svg" />
        <style>
          ${raw(postStyles)}
        </style>
      </head>
      <body>
        <main dir="auto">
          ${
            others.length > 0
              ? html`<nav aria-label="${words.languages}">
                  ${others.map((other) => languageLink(other.post))}
                </nav>`
              : ''
          }
          <header>
            <h1>${title}</h1>
            ${subtitle ? html`<p class="subtitle">${subtitle}</p>` : ''}
            <p class="by">
              ${author ? `${author} · ` : ''}<time datetime="${at.toISOString()}">${day}</time>
            </p>
            ${
              tags.length > 0
                ? html`<ul class="tags">
                    ${tags.map((tag) => html`<li>${tag}</li>`)}
                  </ul>`
                : ''
            }
            ${coverImage ? drawn({ ...again, type: 'image', ...coverImage }) : ''}
          </header>
          ${blocks.filter((block) => block !== again).map(drawn)}
          ${
            sources.length > 0
              ? html`<footer>
                  <h2>${words.sources}</h2>
                  <ol>
                    ${sources.map(sourceLine)}
                  </ol>
                </footer>`
              : ''
          }
        </main>
      </body>
    </html>`;
}

const addressOf = ({ slug, locale }: BlogPost) =>
  `/blog/${encodeURIComponent(slug)}?${new URLSearchParams({ lang: locale })}`;

const languageLink = (post: BlogPost) => {
  const { locale } = post;
  const name = new Intl.DisplayNames(locale, { type: 'language' }).of(locale) ?? locale;
  return html`<a href="${addressOf(post)}" lang="${locale}" hreflang="${locale}">${name}</a>`;
};

/** What a lesson has lies at this service, whatever name or port that has by now. */
function pictureOf({ url }: { url: string }): string {
  return ownMedium(url) ? new URL(url, 'http://here.invalid').pathname : url;
}

const inline = (text: string) => raw(renderInline(text));

function drawn(block: BlogBlock) {
  switch (block.type) {
    case 'paragraph':
      return html`<p>${inline(block.text)}</p>`;
    case 'heading': {
      // The title of the post stands above all others.
      const tag = raw(`h${Math.max(2, block.level)}`);
      return html`<${tag}>${block.text}</${tag}>`;
    }
    case 'image':
      return html`<figure>
        <img src="${pictureOf(block)}" alt="${block.alt}" loading="lazy" />
        ${block.credit ? html`<figcaption>${inline(block.credit)}</figcaption>` : ''}
      </figure>`;
    case 'list': {
      const tag = raw(block.ordered ? 'ol' : 'ul');
      const items = block.items.map((item) => html`<li>${inline(item)}</li>`);
      return html`<${tag}>${items}</${tag}>`;
    }
    case 'quote':
      return html`<blockquote>
        ${inline(block.text)}${block.cite ? html`<cite>${inline(block.cite)}</cite>` : ''}
      </blockquote>`;
    case 'callout':
      return html`<aside>${inline(block.text)}</aside>`;
    case 'code':
      return html`<pre><code>${block.text}</code></pre>`;
  }
}

function sourceLine({ n, title, label, url, authors, year, publisher }: BlogSource, at: number) {
  const said = [title || label, authors, publisher, year].filter(Boolean).join(', ');
  const link = /^https?:\/\//i.test(url)
    ? html` <a href="${url}" target="_blank" rel="noopener noreferrer">${url}</a>`
    : '';
  return html`<li id="source-${n || at + 1}">${inline(said)}${link}</li>`;
}

/** No script runs, and no picture comes from elsewhere but those that the post names. */
export function postPolicy({ coverImage, blocks }: BlogPost): string {
  const pictures = [coverImage, ...blocks.filter((block) => block.type === 'image')]
    .flatMap((picture) => (picture && !ownMedium(picture.url) ? picture.url : []))
    .filter((url) => URL.canParse(url))
    // A policy has signs of its own.
    .map((url) => new URL(url).origin);
  return [
    "default-src 'none'",
    "style-src 'unsafe-inline'",
    `img-src ${["'self'", ...new Set(pictures)].join(' ')}`,
    "base-uri 'none'",
    "form-action 'none'",
    "frame-ancestors 'self'",
  ].join('; ');
}
