import * as v from 'valibot';
import { filledTextOrNull, trueOnly } from './members.ts';
import type { ThreadCounts, WireListedThread } from './listedThreads.ts';
import { route } from './route.ts';

/** Where a thread stands in the person's own order. A pinned one keeps the section it returns to. */
export interface MenuPlacement {
  sectionId: string | null;
  pinned: boolean;
}

/** Some of the threads of a list; `total` says how many it has. */
interface WireThreads<Member = WireListedThread> {
  threads: Member[];
  total: number;
}

export interface WireThreadSection extends WireThreads {
  id: string;
  name: string;
  folded: boolean;
}

/** What `GET /v1/thread-menu` answers. */
export interface WireThreadMenu {
  recents: Pick<WireThreads, 'threads'>;
  pinned: WireThreads<WireListedThread & { sectionId: string | null }>;
  pinnedFolded: boolean;
  sections: WireThreadSection[];
  waiting: Pick<WireThreads, 'threads'>;
  counts: ThreadCounts;
  cloud: number;
  device: number;
}

const placementSchema = v.object({ sectionId: filledTextOrNull, pinned: trueOnly });

const newSectionSchema = v.object({ id: v.string(), name: v.string(), folded: trueOnly });
export type NewSection = v.InferOutput<typeof newSectionSchema>;

export const LONGEST_SECTION_NAME = 60;

export const threadMenuRoutes = {
  'thread:menuPlace': route<{ threadId: string }, MenuPlacement>()({
    method: 'GET',
    address: '/v1/thread-menu/place/:threadId',
    transform: (placement) => v.parse(placementSchema, placement),
  }),
  'threadMenu:place': route<{ threadId: string } & MenuPlacement, object>()({
    method: 'PUT',
    address: '/v1/thread-menu/place/:threadId',
    body: ({ sectionId, pinned }) => ({ sectionId, pinned }),
  }),
  'threadMenu:patch': route<{ pinnedFolded: boolean }, object>()({
    method: 'PATCH',
    address: '/v1/thread-menu',
    body: ({ pinnedFolded }) => ({ pinnedFolded }),
  }),
  'threadMenu:createSection': route<{ name: string }, NewSection>()({
    method: 'POST',
    address: '/v1/thread-menu/sections',
    body: ({ name }) => ({ name }),
    transform: (section) => v.parse(newSectionSchema, section),
  }),
  'threadMenu:patchSection': route<
    { sectionId: string; name?: string; folded?: boolean },
    object
  >()({
    method: 'PATCH',
    address: '/v1/thread-menu/section/:sectionId',
    body: ({ name, folded }) => ({ name, folded }),
  }),
  'threadMenu:deleteSection': route<{ sectionId: string }, object>()({
    method: 'DELETE',
    address: '/v1/thread-menu/section/:sectionId',
  }),
};
