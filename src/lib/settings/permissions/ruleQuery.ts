import {
  PLACE_SCOPES,
  RULE_SCOPES,
  type PlaceScope,
  type RuleScope,
} from '#lib/bridge/wire/permissionRules.ts';
import { settingsQueryHref, type PageAddress } from '../settingsQueryHref.ts';

/** What the address asks of the list. */
export interface RuleQuery {
  scope: RuleScope | undefined;
  /** The thread or project whose rules are listed, and that a new one is for. */
  place: { scope: PlaceScope; id: string } | undefined;
}

export function ruleQueryOf({ searchParams }: URL): RuleQuery {
  const scope = RULE_SCOPES.find((known) => known === searchParams.get('scope'));
  const placeScope = PLACE_SCOPES.find((known) => known === scope);
  const id = searchParams.get('place');
  return { scope, place: placeScope && id ? { scope: placeScope, id } : undefined };
}

/** The same list with a dialog over it, or with none. */
export function dialogHref(
  address: PageAddress,
  dialog: { new?: ''; edit?: string; remove?: string } = {},
): string {
  return settingsQueryHref(address, { new: null, edit: null, remove: null, ...dialog });
}
