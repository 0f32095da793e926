/**
 * Outlines are SVG path data with absolute M, L, C, Q and Z only and every point written "x,y".
 * Moving the points, rather than the finished drawing, keeps the light and the line unchanged.
 */
export type Point = readonly [x: number, y: number];
export type Placement = { at?: Point; rotate?: number; scale?: number; scaleX?: number };

const POINT = /(-?[\d.]+),(-?[\d.]+)/g;
const write = ([x, y]: Point) => `${x.toFixed(1)},${y.toFixed(1)}`;
const pointsOf = (path: string) => [...path.matchAll(POINT)].map(([, x, y]): Point => [Number(x), Number(y)]);

/** The point at a distance from a centre; 0 degrees is up, and angles grow clockwise. */
export function polar([x, y]: Point, distance: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return [x + distance * Math.sin(angle), y - distance * Math.cos(angle)];
}

/** Scales an outline about 0,0 (a negative `scaleX` flips it), turns it clockwise and moves it. */
export function place(path: string, { at = [0, 0], rotate = 0, scale = 1, scaleX = 1 }: Placement) {
  return path.replace(POINT, (_, x, y) =>
    write(polar(polar(at, x * scale * scaleX, rotate + 90), y * scale, rotate + 180)),
  );
}

export const flip = (path: string) => place(path, { scaleX: -1 });
export const bothSides = (path: string) => [flip(path), path];

/** Closes the right half of an outline (one M, then only C, from x = 0 to x = 0) with its mirror. */
export function symmetric(half: string): string {
  const back = pointsOf(flip(half)).reverse().slice(1);
  return `${half} C ${back.map(write).join(' ')} Z`;
}

export function oval(at: Point, radiusX: number, radiusY = radiusX, rotate = 0): string {
  const circle = symmetric('M 0,-100 C 55.2,-100 100,-55.2 100,0 C 100,55.2 55.2,100 0,100');
  return place(circle, { at, rotate, scale: radiusY / 100, scaleX: radiusX / radiusY });
}

function bezier(values: number[], t: number): number {
  if (values.length < 2) return values[0] ?? 0;
  const between = values.slice(1).map((next, i) => (values[i] ?? 0) * (1 - t) + next * t);
  return bezier(between, t);
}

/** The point that lies `t` (0 to 1) along the one Bézier curve that all points of `spine` control. */
export function along(spine: string, t: number): Point {
  const points = pointsOf(spine);
  const axis = (index: 0 | 1) => points.map((point) => point[index]);
  return [bezier(axis(0), t), bezier(axis(1), t)];
}

/**
 * Ruffles or serrates an outline (one M, then only C) that stands on 0,0. `wave` turns the distance
 * travelled into a push outwards, which dies away towards the foot.
 */
export function frill(path: string, wave: (distance: number) => number): string {
  const controls = pointsOf(path).map(write);
  const curves = Array.from({ length: (controls.length - 1) / 3 }, (_, i) => controls.slice(i * 3, i * 3 + 4));
  const points = curves.flatMap((curve) => Array.from({ length: 48 }, (_, i) => along(curve.join(' '), i / 48)));
  let travelled = 0;
  const pushed = points.map(([x, y], i) => {
    const [nextX, nextY] = points[i + 1] ?? [x, y];
    const push = wave(travelled) * Math.min(1, (Math.hypot(x, y) / 70) ** 2);
    travelled += Math.hypot(nextX - x, nextY - y);
    return polar([x, y], push, (Math.atan2(nextX - x, y - nextY) * 180) / Math.PI - 90);
  });
  return `M ${pushed.map(write).join(' L ')} Z`;
}

/**
 * The outline of a brush stroke with round ends: a limb, a stem, a lash. All points of `spine`
 * control one Bézier curve, and `widths` ease into each other along it in the same way.
 */
export function strand(spine: string, widths: number[]): string {
  const points = pointsOf(spine);
  const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)];
  const edge = (t: number, degrees: number) => {
    const slope = (values: number[]) => bezier(values, t + 0.001) - bezier(values, t - 0.001);
    const heading = (Math.atan2(slope(xs), -slope(ys)) * 180) / Math.PI;
    return write(polar([bezier(xs, t), bezier(ys, t)], bezier(widths, t) / 2, heading + degrees));
  };
  const steps = Array.from({ length: 40 }, (_, i) => i / 40);
  const outline = [
    ...steps.map((t) => edge(t, -90)),
    ...steps.map((t) => edge(1, t * 180 - 90)),
    ...steps.map((t) => edge(1 - t, 90)),
    ...steps.map((t) => edge(0, t * 180 + 90)),
  ];
  return `M ${outline.join(' L ')} Z`;
}

/** Shapes that stand on 0,0 and reach 100 units up, ready for `place`. */
export const PETAL = symmetric('M 0,-100 C 10,-84 33,-68 33,-42 C 33,-20 16,-4 0,0');
export const ROUND_PETAL = symmetric('M 0,-100 C 26,-102 44,-86 42,-62 C 40,-36 16,-12 0,0');

/** Shapes around 0,0 that reach about 100 units each way. */
export const HEART = symmetric('M 0,-50 C 16,-92 98,-96 102,-26 C 104,26 44,68 8,92 C 5,94 2,95 0,95');
export const SPARKLE = symmetric('M 0,-100 C 8,-30 24,-10 80,0 C 24,10 8,30 0,100');
