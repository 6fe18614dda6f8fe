import type { Area } from '../area/area.ts';
import { blogChannels } from './blogChannels.ts';
import { blogMigrations, removePostsOf } from './posts.ts';
import { serveBlog } from './serveBlog.ts';

/** Posts that everybody can read, made of lessons. */
export const blogArea: Area = {
  migrations: [blogMigrations],
  channels: blogChannels,
  routes: serveBlog,
  goesWith: { artifact: removePostsOf },
};
