import { createHash } from 'node:crypto';
import type { Placement, Point } from './paths';

/** Markup, or lists of it in painting order; `false` paints nothing. */
export type Drawing = string | false | undefined | readonly Drawing[];
/** One outline, or several that count as one shape. */
export type Shape = string | readonly string[];

export type Picture = {
  /** Below `assets/`; the ending chooses the format. */
  file: string;
  /** Pixels: a square's side, or width and height. The canvas is always 1000 units wide. */
  size: number | readonly [width: number, height: number];
  maxKb: number;
  draw: () => Drawing;
};

const markup = (drawing: Drawing): string =>
  typeof drawing === 'object' ? drawing.map(markup).join('') : drawing || '';

const definitions = new Map<string, string>();

/** Registers a gradient, filter or mask under a name made from its content; returns its url. */
function define(tag: string, attributes: string, content: Drawing): string {
  const rest = `${attributes}>${markup(content)}</${tag}>`;
  const id = `d${createHash('sha1').update(rest).digest('hex').slice(0, 10)}`;
  definitions.set(id, `<${tag} id="${id}" ${rest}`);
  return `url(#${id})`;
}

export function toSvg(drawing: Drawing, width: number, height: number): string {
  const body = markup(drawing);
  const idsIn = (text: string) => text.match(/(?<=url\(#)\w+/g) ?? [];
  const used = new Set(idsIn(body));
  for (const id of used) for (const inner of idsIn(definitions.get(id) ?? '')) used.add(inner);
  const defs = markup([...used].map((id) => definitions.get(id)));
  const frame = `width="${width}" height="${height}" viewBox="0 0 1000 ${(1000 * height) / width}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${frame}><defs>${defs}</defs>${body}</svg>`;
}

export const group = (attributes: string, drawing: Drawing) => `<g ${attributes}>${markup(drawing)}</g>`;

const paths = (shape: Shape) => [shape].flat().map((path) => `<path d="${path}"/>`);

export const fill = (shape: Shape, colour: string, opacity = 1) =>
  group(`fill="${colour}" opacity="${opacity}"`, paths(shape));

export function stroke(shape: Shape, colour: string, width: number, opacity = 1): string {
  const pen = `stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;
  return group(`fill="none" ${pen} opacity="${opacity}"`, paths(shape));
}

/** Moves a finished drawing with its light and line: for slight tilts, not for petals of a ring. */
export function move(placement: Placement, drawing: Drawing): string {
  const { at = [0, 0], rotate = 0, scale = 1, scaleX = 1 } = placement;
  const transform = `translate(${at}) rotate(${rotate}) scale(${scale * scaleX} ${scale})`;
  return group(`transform="${transform}"`, drawing);
}

export const clip = (shape: Shape, drawing: Drawing) =>
  group(`clip-path="${define('clipPath', '', paths(shape))}"`, drawing);

const EVERYWHERE = 'x="-1000" y="-1000" width="3000" height="4000"';

export const backdrop = (colour: string) => `<rect ${EVERYWHERE} fill="${colour}"/>`;

export function filter(steps: Drawing, drawing: Drawing): string {
  const region = 'x="-60%" y="-60%" width="220%" height="220%" color-interpolation-filters="sRGB"';
  return group(`filter="${define('filter', region, steps)}"`, drawing);
}

export const blur = (radius: number, drawing: Drawing) => filter(`<feGaussianBlur stdDeviation="${radius}"/>`, drawing);

/** Keeps a drawing where `stencil` is white. */
export function mask(stencil: Drawing, drawing: Drawing): string {
  const url = define('mask', `maskUnits="userSpaceOnUse" ${EVERYWHERE}`, stencil);
  return group(`mask="${url}"`, drawing);
}

const stops = (colours: string[]) =>
  colours.map((colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${colour}"/>`);

/** Evenly spaced colours, "#RRGGBB" or "#RRGGBBAA", for use wherever a colour is asked for. */
export function linear([x1, y1]: Point, [x2, y2]: Point, colours: string[]): string {
  const line = `gradientUnits="userSpaceOnUse" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"`;
  return define('linearGradient', line, stops(colours));
}

export function radial([x, y]: Point, radius: number, colours: string[]): string {
  const circle = `gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${radius}"`;
  return define('radialGradient', circle, stops(colours));
}
