import * as v from 'valibot';
import type { SettingsGroup } from '#lib/settings/events.ts';
import { refuseStale, type WriteConditions } from '../common/etag.ts';
import { recordKind, type Stored } from '../common/records.ts';
import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';

/** A group of settings that an account has once, whether the person changed it yet or not. */
export interface Settings<Data> {
  read(service: Service, accountId: string): Current<Data>;
  change(
    service: Service,
    accountId: string,
    change: Partial<Data>,
    conditions: WriteConditions,
  ): Current<Data> | Refusal;
}

export interface Current<Data> {
  ok: true;
  etag: string;
  data: Data;
}

/** Stands for the defaults, so that of two first changes the second is noticed too. */
const UNCHANGED = 'unchanged';

/** `schema` gives each member its default. */
export function settingsOf<Data extends object>(
  about: SettingsGroup,
  schema: v.GenericSchema<unknown, Data>,
): Settings<Data> {
  const kind = recordKind(`settings:${about}`, schema, () => [
    { type: 'settings.changed', data: { about } },
  ]);
  const read: Settings<Data>['read'] = (service, accountId) =>
    kind.find(service, accountId, about) ?? {
      ok: true,
      etag: UNCHANGED,
      data: v.parse(schema, {}),
    };
  return {
    read,
    change: (service, accountId, change, conditions) =>
      service.database.transaction((): Stored<Data> | Refusal => {
        const { etag, data } = read(service, accountId);
        return (
          refuseStale(conditions, etag) ??
          kind.put(service, accountId, about, { ...data, ...change })
        );
      }),
  };
}

/** As pages get it. */
export function withEtag<Data extends object>({
  etag,
  data,
}: Current<Data>): Data & { etag: string } {
  return { ...data, etag };
}
