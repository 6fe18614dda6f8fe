export { setUiKit, uiKit, type GotoOptions, type UiKit } from './kit.ts';
