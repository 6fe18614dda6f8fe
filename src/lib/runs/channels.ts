import * as v from 'valibot';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { secretRecordSchema, type SecretRecord } from '#lib/bridge/wire/secrets.ts';

const readRecord = (record: unknown) => v.parse(secretRecordSchema, record);

/** The person's own secrets, which agents ask for. No answer holds a value. */
export const secretRoutes = {
  'secret:get': route<{ name: string }, SecretRecord>()({
    method: 'GET',
    address: '/v1/secrets/:name',
    transform: readRecord,
  }),
  /** Replaces the value of the version `ifMatch`; with null it only creates. */
  'secret:put': route<{ name: string; value: string; ifMatch: string | null }, SecretRecord>()({
    method: 'PUT',
    address: '/v1/secrets/:name',
    headers: ({ ifMatch }): Record<string, string> =>
      ifMatch === null ? { 'If-None-Match': '*' } : { 'If-Match': quoteEtag(ifMatch) },
    body: ({ value }) => ({ value }),
    transform: readRecord,
  }),
};
