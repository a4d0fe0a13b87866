/**
 * Builds the app's icon font from scripts/icon-drawings.mjs:
 * npx node scripts/build-icon-font.mjs
 *
 * With --check, fails when the files are out of date, and writes nothing.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { myIconGlyphs } from '../src/ui/icons/my-icon-glyphs.ts';
import { ownDrawings, publicDrawings } from './icon-drawings.mjs';

const iconFolder = new URL('../node_modules/@phosphor-icons/core/assets/', import.meta.url);
const fontFile = new URL('../assets/fonts/my-icon.ttf', import.meta.url);
const publicGlyphsFile = new URL('../src/ui/icons/public-glyphs.json', import.meta.url);

/** Public icons without an identical icon of the app get code points from here on. */
const FIRST_PUBLIC_CODE_POINT = 0xe900;

/** Width and height of Phosphor's view box. */
const drawingSquare = 256;
const em = 1024;
const descent = em / 8;

const ownPaths = { dot: 'M128 64a64 64 0 1 0 0 128a64 64 0 1 0 0-128Z' };

function readPath(picture) {
  if (picture in ownPaths) return ownPaths[picture];
  const [icon, style = 'regular'] = picture.split(':');
  const file = style === 'regular' ? `regular/${icon}.svg` : `${style}/${icon}-${style}.svg`;
  const paths = readFileSync(new URL(file, iconFolder), 'utf8').matchAll(/<path d="([^"]+)"/g);
  return Array.from(paths, ([, path]) => path).join('');
}

function drawGlyph([code, drawing]) {
  const [picture, turn = 0] = drawing.split('@');
  const middle = drawingSquare / 2;
  const scale = em / drawingSquare;
  const path = svgpath(readPath(picture))
    .rotate(Number(turn), middle, middle)
    // The y axis of a font points up, that of an SVG down.
    .scale(scale, -scale)
    .translate(0, em - descent)
    .abs()
    .round(1)
    .toString();
  return `<glyph unicode="&#${code};" horiz-adv-x="${em}" d="${path}"/>`;
}

/** Drawings by code point. A public icon shares the code point of an identical icon of the app. */
const glyphs = new Map(Object.entries(myIconGlyphs).map(([name, code]) => [code, ownDrawings[name]]));
const codePoints = new Map(Array.from(glyphs, ([code, drawing]) => [drawing, code]));

let nextCodePoint = FIRST_PUBLIC_CODE_POINT;
function findCodePoint(drawing) {
  if (!codePoints.has(drawing)) {
    codePoints.set(drawing, nextCodePoint);
    glyphs.set(nextCodePoint, drawing);
    nextCodePoint += 1;
  }
  return codePoints.get(drawing);
}

const mapValues = (record, change) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value)]));

const publicGlyphs = mapValues(publicDrawings, (set) => mapValues(set, findCodePoint));

const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="MyIcon" horiz-adv-x="${em}">
<font-face font-family="MyIcon" units-per-em="${em}" ascent="${em - descent}" descent="${-descent}"/>
<missing-glyph horiz-adv-x="${em}"/>
${Array.from(glyphs, drawGlyph).join('\n')}
</font></defs></svg>`;

const files = [
  // Without a fixed timestamp, every build would change the file.
  [fontFile, Buffer.from(svg2ttf(svgFont, { ts: 0 }).buffer)],
  [publicGlyphsFile, Buffer.from(`${JSON.stringify(publicGlyphs, null, 2)}\n`)],
];

if (process.argv.includes('--check')) {
  if (files.some(([file, content]) => !existsSync(file) || !readFileSync(file).equals(content))) {
    console.error(
      'The icons have changed: run "npx node scripts/build-icon-font.mjs" and commit the files that it writes.',
    );
    process.exit(1);
  }
} else for (const [file, content] of files) writeFileSync(file, content);
