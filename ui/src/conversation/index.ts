export { default as AgentMessage } from './AgentMessage.svelte';
export { default as Conversation } from './Conversation.svelte';
export { default as NoteLine } from './NoteLine.svelte';
export { default as UserMessage } from './UserMessage.svelte';
export { default as VariantSwitch } from './VariantSwitch.svelte';
