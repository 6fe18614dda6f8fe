/** The agent that answers when nobody picked another. */
export const DEFAULT_AGENT_ID = 'adaptive-agent';

/** Under this id the service tells what a person did in the interface itself. */
export const OWN_AGENT_ID = 'ui';
