import { redirect } from '@sveltejs/kit';
import { movedAddress } from '#lib/core/routes/address.ts';
import { tasksHref } from '#lib/core/routes/tasks.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = ({ url }) => redirect(307, movedAddress(tasksHref(), url));
