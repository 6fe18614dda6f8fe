import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { appOrigin } from '#lib/bridge/loads/appOrigin.ts';
import { ADDRESS_TAKEN } from '#lib/bridge/wire/blogPosts.ts';
import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { postOfLesson, type BlogPublishOptions } from './blogPost.ts';

/** A post that cannot be published; the message is a sentence for the person. */
export class NotPublished extends Error {
  override name = 'NotPublished';
}

/**
 * Publishes what a lesson says, as learners read it. Answers where everybody finds it, and the types of blocks that the blog has
 * no form for.
 */
export async function publishFlowToBlog(
  artifactId: string,
  flow: unknown,
  options: BlogPublishOptions,
): Promise<{ url: string; skipped: string[] }> {
  const { shareCode } = await getBridge().invoke('share:create', {
    targetType: 'artifact',
    targetId: artifactId,
    permission: 'viewer',
    password: null,
    expiresAt: null,
    downloadAllowed: false,
    forPosts: true,
  });
  const { post, skipped } = converted(() =>
    postOfLesson(flow, options, (media) => pictureAddress(shareCode, media)),
  );
  if (post.blocks.length === 0 && !post.coverImage) {
    throw new NotPublished(t('lessonBlog.nothing'));
  }
  try {
    await getBridge().invoke('blog:publish', { artifactId, post });
  } catch (failure) {
    throw new NotPublished(whyRefused(failure));
  }
  return { url: postAddress(post.slug, post.locale), skipped };
}

function converted<Made>(convert: () => Made): Made {
  try {
    return convert();
  } catch (error) {
    const why = error instanceof Error ? error.message : '';
    throw new NotPublished(`${t('lessonBlog.notConverted')} ${why}`.trim());
  }
}

export const postAddress = (slug: string, locale: string): string =>
  `${appOrigin()}/blog/${encodeURIComponent(slug)}?lang=${encodeURIComponent(locale)}`;

/** Files of the lesson are found by its share; what lies in the web stays there. */
function pictureAddress(shareCode: string, { mode, value }: MediaRef): string | undefined {
  if (mode === 'url') return /^https?:\/\//i.test(value) ? value : undefined;
  const path = (LESSON_FOLDER + value.replace(/^(\.\/)+/, '')).split('/');
  const encoded = path.map(encodeURIComponent).join('/');
  return `${location.origin}/api/share/${encodeURIComponent(shareCode)}/asset/${encoded}`;
}

function whyRefused(failure: unknown): string {
  const status = failureStatus(failure);
  if (status === 401 || status === 403) return t('lessonBlog.onlyAdmins');
  if (failureReason(failure) === ADDRESS_TAKEN) return t('lessonBlog.taken');
  return failureText(failure);
}
