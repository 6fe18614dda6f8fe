export type { PeriodStep } from './chart.ts';
export { default as Counter } from './Counter.svelte';
export { default as CountList } from './CountList.svelte';
export { default as Gauge } from './Gauge.svelte';
export { default as PeriodChart } from './PeriodChart.svelte';
export { default as StatCard } from './StatCard.svelte';
