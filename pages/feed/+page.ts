import { error } from '@sveltejs/kit';
import * as v from 'valibot';
import { fetchJson } from '#lib/bridge/loads/fetchText.ts';
import type { PageLoad } from './$types.js';

const scenariosSchema = v.array(v.object({ name: v.string(), title: v.string() }));

export const load: PageLoad = async ({ fetch }) => {
  const answer = await fetchJson(fetch, '/v1/scenarios');
  if (!answer?.ok) error(answer?.status ?? 503, 'The scenarios cannot be read.');
  return { scenarios: v.parse(scenariosSchema, answer.body) };
};
