import { COLOURS, LIGHT, LINE_WIDTH, type Material } from './palette';
import type { Point } from './paths';
import { backdrop, blur, type Drawing, fill, filter, linear, mask, move, type Shape, stroke } from './svg';

const alongLight = (distance: number): Point => [LIGHT.x * distance, LIGHT.y * distance];

/** Filter steps that tint a soft band inside the edge: the lit edge, or the far one if negative. */
function edgeBand(distance: number, softness: number, colour: string, opacity: number): string {
  const [dx, dy] = alongLight(distance);
  return `<feOffset in="SourceAlpha" dx="${dx}" dy="${dy}"/>
    <feGaussianBlur stdDeviation="${softness}" result="moved"/>
    <feFlood flood-color="${colour}" flood-opacity="${opacity}"/>
    <feComposite in2="moved" operator="out"/>`;
}

type FormOptions = {
  /** How far the shade reaches in; about a tenth of the form's width looks round. */
  depth?: number;
  /** Markings and shadows painted on the surface, cut to its outline. */
  inside?: Drawing;
  lineWidth?: number;
};

/** A solid thing: one outline around the whole shape, a lit edge, a shaded side, reflected light. */
export function form(shape: Shape, material: Material, options: FormOptions = {}): Drawing {
  const { depth = 24, inside, lineWidth = LINE_WIDTH } = options;
  const lighting = [
    edgeBand(depth * 0.5, depth * 0.3, material.light, 0.75),
    '<feBlend in2="SourceGraphic" result="lit"/>',
    edgeBand(-depth * 2.4, depth * 1.1, material.shade, 0.3),
    '<feBlend in2="lit" mode="multiply" result="rounded"/>',
    edgeBand(-depth, depth * 0.4, material.shade, 0.75),
    '<feBlend in2="rounded" mode="multiply" result="shaded"/>',
    edgeBand(-depth * 0.2, depth * 0.12, material.light, 0.4),
    '<feBlend in2="shaded"/><feComposite in2="SourceAlpha" operator="in"/>',
  ];
  return [
    stroke(shape, material.line, lineWidth * 2),
    filter(lighting, [fill(shape, material.base), inside && mask(fill(shape, COLOURS.white), inside)]),
  ];
}

/** An airbrushed patch: a blush, a marking, a glow. */
export const soft = (shape: Shape, colour: string, radius: number, opacity = 1) =>
  blur(radius, fill(shape, colour, opacity));

/** The shadow that a shape throws on what lies `height` units behind it. */
export const castShadow = (shape: Shape, height: number, opacity = 0.24) =>
  move({ at: alongLight(height) }, soft(shape, COLOURS.castShadow, height * 0.5, opacity));

/** Lets a drawing grow out of what is behind it: unseen at `from`, whole from `to` on. */
export const emerge = (from: Point, to: Point, drawing: Drawing) =>
  mask(backdrop(linear(from, to, ['#000000', COLOURS.white])), drawing);
