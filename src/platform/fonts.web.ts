import { FONT_FILES } from './fontFiles';

let faces: FontFace[] | undefined;

/** The browser's own loader: the package's rewrites a style sheet for each weight, and polls until it has come. */
export const fonts = {
  async load(): Promise<void> {
    faces ??= Object.entries(FONT_FILES).map(
      ([name, file]) => new FontFace(name, `url("${file}")`, { display: 'swap' }),
    );
    for (const face of faces) document.fonts.add(face);
    await Promise.all(faces.map((face) => face.load()));
  },
};
