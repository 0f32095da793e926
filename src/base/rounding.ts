/** To the nearest whole number, halves up (-2.5 gives -2). Never gives -0, which would be printed with its sign. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;

export const roundToTenth = (value: number): number => roundHalfUp(value * 10) / 10;

export const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));
