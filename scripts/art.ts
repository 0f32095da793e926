/** Renders the drawings of assets/art: `npm run art -- [word in a file's path …]`. */
import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';
import sharp from 'sharp';
import { type Picture, toSvg } from '../assets/art/kit/svg';
import { PICTURES } from '../assets/art/pictures';
import { main } from './lib/run';

const SHEETS = '.screens/art';
const GROUNDS = ['#FFFFFF', '#1C1C1E'];
const GAP = 12;

/**
 * Gives back the encoded bytes, not the drawing, so the sheets made from them also show what
 * compression did to a picture.
 */
async function render({ file, size, maxKb, draw }: Picture): Promise<Buffer> {
  const [width, height] = typeof size === 'number' ? [size, size] : size;
  // Small pictures are drawn larger and scaled down, which keeps fine lines and clipped edges clean.
  const zoom = width < 1000 ? 2 : 1;
  // Only the width is given; sharp derives the height from it, which undoes the zoom in both
  // directions.
  const image = sharp(Buffer.from(toSvg(draw(), width * zoom, height * zoom))).resize(width);
  const encoded = file.endsWith('.jpg')
    ? image.jpeg({ quality: 86, mozjpeg: true, chromaSubsampling: '4:4:4' })
    : image.png({ palette: true, effort: 8, dither: 0.6 });
  const bytes = await encoded.toBuffer();

  const target = path.join('assets', file);
  await mkdir(path.dirname(target), { recursive: true });
  await writeFile(target, bytes);

  const kb = bytes.length / 1000;
  console.log(`${target}  ${kb.toFixed(1)} kB${kb > maxKb ? `  OVER ITS ${maxKb} kB` : ''}`);
  // Setting the exit code instead of throwing lets the other pictures and the sheets still be
  // written, while the command fails in the end.
  if (kb > maxKb) process.exitCode = 1;
  return bytes;
}

type Cell = { image: Buffer; ground: string; round?: boolean };

/**
 * The picture is fitted whole into a square, and its transparent parts take on the ground. With
 * the gap on both sides, a side of 64 gives a tile of 88.
 */
async function tile({ image, ground, round }: Cell, side: number): Promise<Buffer> {
  const fitted = sharp(image).resize(side, side, { fit: 'contain', background: ground });
  const framed = await fitted
    .flatten({ background: ground })
    .extend({ top: GAP, bottom: GAP, left: GAP, right: GAP, background: ground })
    .png()
    .toBuffer();
  if (!round) return framed;
  const middle = side / 2 + GAP;
  // The stroke is as wide as the radius, so it covers from half a side to one and a half sides
  // from the middle. With a side of 64 it hides everything between 32 and 96, which includes the
  // tile's corners at about 62, and leaves a circle 64 wide.
  const ring = `<circle cx="${middle}" cy="${middle}" r="${side}" fill="none" stroke="${ground}" stroke-width="${side}"/>`;
  const frame = `<svg width="${middle * 2}" height="${middle * 2}">${ring}</svg>`;
  return sharp(framed)
    .composite([{ input: Buffer.from(frame) }])
    .toBuffer();
}

async function writeSheet(name: string, cells: Cell[], side: number, columns: number) {
  // With a side of 64 and 21 columns, cell 22 lands in column 1 of row 1, at 88 from the left and
  // 88 from the top.
  const step = side + 2 * GAP;
  const tiles = await Promise.all(
    cells.map(async (cell, i) => ({
      input: await tile(cell, side),
      left: (i % columns) * step,
      top: Math.floor(i / columns) * step,
    })),
  );
  const [width, height] = [columns * step, Math.ceil(cells.length / columns) * step];
  const file = path.join(SHEETS, `${name}.png`);
  await mkdir(SHEETS, { recursive: true });
  await sharp({ create: { width, height, channels: 3, background: '#8E8E93' } })
    .composite(tiles)
    .toFile(file);
  console.log(file);
}

main(async () => {
  const words = process.argv.slice(2);
  const chosen = PICTURES.filter(({ file }) => !words.length || words.some((word) => file.includes(word)));
  if (!chosen.length) throw new Error(`No picture's path contains ${words.join(' or ')}.`);
  const images = await Promise.all(chosen.map(render));

  // Slashes and dots of a path become hyphens, so a word such as "a/b" makes no subfolder. Without
  // words the name is "all".
  const name = words.join('-').replace(/\W/g, '-') || 'all';
  const columns = Math.ceil(Math.sqrt(images.length));
  const large = images.map((image) => ({ image, ground: '#F5F2F4' }));
  // The order is light square, light round, dark square, dark round. Up to 21 pictures, each of
  // these runs fills one row, so a picture keeps its column.
  const small = GROUNDS.flatMap((ground) =>
    [false, true].flatMap((round) => images.map((image) => ({ image, ground, round }))),
  );
  // Ten pictures make 4 columns of 450; with one or two columns the limit of 640 applies.
  await writeSheet(`${name}-large`, large, Math.min(640, Math.floor(1800 / columns)), columns);
  await writeSheet(`${name}-small`, small, 64, Math.min(images.length, 21));
});
