/** What people call a tool of the agents; apart from the other words, which the pages of agents alone need. */
export { toolLabel } from './sentences/toolWords.ts';
