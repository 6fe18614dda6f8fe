export { leavesTheProduct, outward } from './outward.ts';
export { safeAddress } from './safeAddress.ts';
