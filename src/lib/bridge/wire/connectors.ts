import * as v from 'valibot';

/** Servers of tools that a person has connected by their address. */

/** Why one cannot be connected, or is of no use at the moment. */
export const CONNECTOR_FAULTS = {
  /** It is no address, or holds a password. */
  address: 'connector_address_invalid',
  /** Others could read along on the way there. */
  insecure: 'connector_insecure',
  key: 'connector_key_invalid',
  keyRefused: 'connector_key_refused',
  unreachable: 'connector_unreachable',
  noTools: 'connector_no_tools',
  tooMany: 'connector_too_many',
} as const;
export type ConnectorFault = keyof typeof CONNECTOR_FAULTS;

export const connectorRecordSchema = v.object({
  id: v.string(),
  /** Its tools are called "<provider>__<tool>". */
  provider: v.string(),
  status: v.picklist(['connected', 'error']),
  /** What is wrong, for one with an error. */
  fault: v.fallback(
    v.nullable(v.picklist(['insecure', 'keyRefused', 'unreachable', 'noTools'])),
    null,
  ),
  /** What it calls itself. */
  name: v.string(),
  /** Without what comes after a question mark: a key may stand there. */
  address: v.string(),
  /** The names of its tools. */
  tools: v.array(v.string()),
});
export type ConnectorRecord = v.InferOutput<typeof connectorRecordSchema>;
export type StandingFault = NonNullable<ConnectorRecord['fault']>;
