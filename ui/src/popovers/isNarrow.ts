/** The screen is too narrow for panels beside their triggers; some then become sheets. */
export const isNarrow = () => matchMedia('(max-width: 40rem)').matches;
