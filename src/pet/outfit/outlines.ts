// Outlines are turned here and not by a transform, which would turn their light with them.

export type Point = readonly [x: number, y: number];

/** The point at this distance from a centre; degrees run clockwise from straight up. */
export function polar([x, y]: Point, distance: number, degrees: number): string {
  const angle = (degrees * Math.PI) / 180;
  return `${(x + distance * Math.sin(angle)).toFixed(1)} ${(y - distance * Math.cos(angle)).toFixed(1)}`;
}

/** Draws a piece in each of `count` evenly spread directions. */
export const around = (count: number, piece: (degrees: number) => string): string =>
  Array.from({ length: count }, (_, index) => piece((360 / count) * index)).join('');

export function oval(centre: Point, rx: number, ry = rx, degrees = 0): string {
  const [top, bottom] = [polar(centre, ry, degrees), polar(centre, ry, degrees + 180)];
  const arc = `A${rx} ${ry} ${degrees} 0 1`;
  return `M${top}${arc} ${bottom}${arc} ${top}Z`;
}

/** A leaf or a pointed petal that grows from its foot. */
export function blade(foot: Point, length: number, degrees: number): string {
  const side = (turn: number) => polar(foot, length * 0.68, degrees + turn);
  return `M${foot.join(' ')}Q${side(-42)} ${polar(foot, length, degrees)}Q${side(42)} ${foot.join(' ')}Z`;
}

/** A flower's round petals as one outline. */
export function blossom(centre: Point, radius: number, petals: number): string {
  const half = 180 / petals;
  const notch = (degrees: number) => polar(centre, radius * 0.56, degrees);
  const bulge = (degrees: number) => polar(centre, radius * (1.1 + 0.9 / petals), degrees);
  const petal = (at: number) => `C${bulge(at - half)} ${bulge(at + half)} ${notch(at + half)}`;
  return `M${notch(-half)}${around(petals, petal)}Z`;
}

export function star(centre: Point, reach: number, waist: number, tips = 4): string {
  const ray = (at: number) => `L${polar(centre, reach, at)}L${polar(centre, waist, at + 180 / tips)}`;
  return `M${polar(centre, reach, 0)}${around(tips, ray)}Z`;
}

export const heart = ([x, y]: Point): string =>
  `M${x} ${y + 8}C${x - 16} ${y - 3} ${x - 6} ${y - 14} ${x} ${y - 5}C${x + 6} ${y - 14} ${x + 16} ${y - 3} ${x} ${y + 8}Z`;
