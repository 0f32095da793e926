/** A surface: its own colour, the tint multiplied into its shaded side, its lit edge and its line. */
export type Material = { base: string; shade: string; light: string; line: string };

export const MATERIALS = {
  snow: { base: '#FFFCFC', shade: '#DFC8E2', light: '#FFFFFF', line: '#A67FA4' },
  cream: { base: '#FFF1E2', shade: '#EFC0B6', light: '#FFFFFF', line: '#BE8579' },
  apricot: { base: '#F9CDB2', shade: '#E9B0AC', light: '#FFEBDB', line: '#B4756B' },
  fawn: { base: '#E8AC7C', shade: '#D9A29A', light: '#FCD8AE', line: '#8C5446' },
  cocoa: { base: '#8C5446', shade: '#B894A4', light: '#BD8468', line: '#5E3433' },
  blush: { base: '#FFD3DE', shade: '#F5AFC6', light: '#FFF5F8', line: '#D9718F' },
  pink: { base: '#FA8FAE', shade: '#EBA0C0', light: '#FFD3DE', line: '#C2476F' },
  rose: { base: '#E9406C', shade: '#CE8FB4', light: '#FF9BB0', line: '#9F1239' },
  orange: { base: '#FF9F2E', shade: '#F0A090', light: '#FFD68A', line: '#C2590A' },
  gold: { base: '#FCCF55', shade: '#F2B57E', light: '#FFF5C9', line: '#C2801A' },
  leaf: { base: '#62BE8F', shade: '#94BFC0', light: '#BDEDC4', line: '#2B7A62' },
  sky: { base: '#86CDF5', shade: '#A9B4EA', light: '#E3F6FF', line: '#3C7FB8' },
  lilac: { base: '#CDB8FB', shade: '#C2AEEA', light: '#F3EDFF', line: '#8662CC' },
  violet: { base: '#9163F0', shade: '#B09ADC', light: '#CDB8FB', line: '#5B21B6' },
} satisfies Record<string, Material>;

export const COLOURS = {
  white: '#FFFFFF',
  /** The darkest tone of any picture: lashes and pupils. Nothing is black. */
  ink: '#3A1F38',
  berry: '#C21453',
  plum: '#6C3483',
  night: '#0B192C',
  dusk: '#2D3A7A',
  cheek: '#FF8FA8',
  castShadow: '#A8487A',
};

/** The way the light travels: from the upper left. Shade and cast shadows fall along it. */
export const LIGHT = { x: 0.6, y: 0.8 };

/** The one width of outline, on a canvas of 1000 units. */
export const LINE_WIDTH = 5.5;
