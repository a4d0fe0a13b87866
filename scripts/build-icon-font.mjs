/**
 * Writes the app's own icon font from the open icon set Phosphor, so that all glyphs share one stroke:
 * node scripts/build-icon-font.mjs
 */
import { readFileSync, writeFileSync } from 'node:fs';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { myIconGlyphs } from '../src/ui/icons/my-icon-glyphs.ts';

const iconFolder = new URL('../node_modules/@phosphor-icons/core/assets/', import.meta.url);
const fontFile = new URL('../assets/fonts/my-icon.ttf', import.meta.url);

/** The icon that each glyph is drawn from; its style follows a colon where it isn't the regular one. */
const drawings = {
  device: 'article',
  info: 'info',
  'info-f': 'info:fill',
  check: 'check-circle',
  'check-f': 'check-circle:fill',
  unchecked: 'circle',
  'device-f': 'article:fill',
  'file-template': 'file-text',
  'file-template-f': 'file-text:fill',
  'back-left': 'arrow-left',
  'back-right': 'arrow-right',
  search: 'magnifying-glass',
  add: 'plus',
  close: 'x',
  'close-circle': 'x-circle',
  'close-circle-f': 'x-circle:fill',
  'chevron-right': 'caret-right',
  'chevron-down': 'caret-down',
  reset: 'arrow-counter-clockwise',
  delete: 'trash',
  network: 'plugs',
  'power-on': 'power',
  'double-arrow-down': 'caret-double-down',
  loading: 'circle-notch:bold',
  'wifi-off': 'wifi-slash',
  wifi: 'wifi-high',
  warning: 'warning-octagon:fill',
  'warning-f': 'warning:fill',
  photo: 'image',
  copy: 'copy',
  'more-x': 'dots-three',
  'more-y': 'dots-three-vertical',
  lock: 'lock-simple',
  filter: 'funnel',
  visibility: 'eye',
  'visibility-off': 'eye-slash',
  'logout-right': 'sign-out',
  translate: 'translate',
  'personal-information': 'user',
  'personal-information-f': 'user:fill',
  contacts: 'address-book',
  list: 'scroll',
  'view-list': 'list-dashes',
  feedback: 'chat-text',
  setting: 'gear-six',
  sun: 'sun',
  alarm: 'bell-ringing:fill',
  checkbox: 'check-square',
  'checkbox-f': 'check-square:fill',
  uncheckbox: 'square',
  server: 'hard-drives',
  'server-disconnect': 'cloud-slash',
  refresh: 'arrows-clockwise',
  upload: 'cloud-arrow-up',
  square: 'square',
  email: 'envelope-simple',
  help: 'question',
  edit: 'pencil-simple',
  'battery-25': 'battery-low:fill',
  'battery-50': 'battery-medium:fill',
  'battery-75': 'battery-high:fill',
  'battery-100': 'battery-full:fill',
  gateway: 'broadcast',
  backups: 'clock-counter-clockwise',
  life: 'lifebuoy',
  update: 'arrow-circle-up',
  chat: 'bell',
  'gateway-signal': 'cell-tower',
  hcho: 'share-network',
  'warning-triangle': 'warning:fill',
  ipad: 'device-tablet',
  scan: 'scan',
  'mark-as-read': 'checks',
  record: 'clipboard-text',
};

/** The set's icons stand on a square of this edge. */
const drawingSquare = 256;
const em = 1024;
const descent = em / 8;

const connectedDot = 'M128 64a64 64 0 1 0 0 128a64 64 0 1 0 0-128Z';

function readDrawing(name) {
  if (name === 'connected') return connectedDot;
  const [icon, style = 'regular'] = drawings[name].split(':');
  const file = style === 'regular' ? `regular/${icon}.svg` : `${style}/${icon}-${style}.svg`;
  const paths = readFileSync(new URL(file, iconFolder), 'utf8').matchAll(/<path d="([^"]+)"/g);
  return Array.from(paths, ([, path]) => path).join('');
}

/** Fonts count upwards from the base line, pictures downwards from the top. */
const toGlyphPath = (drawing) => {
  const scale = em / drawingSquare;
  return svgpath(drawing)
    .scale(scale, -scale)
    .translate(0, em - descent)
    .abs()
    .round(1)
    .toString();
};

function buildGlyph([name, codePoint]) {
  const path = toGlyphPath(readDrawing(name));
  return `<glyph glyph-name="${name}" unicode="&#${codePoint};" horiz-adv-x="${em}" d="${path}"/>`;
}

// Two names can share a code point, and a font holds it once.
const glyphs = new Map(
  Object.entries(myIconGlyphs).map(([name, codePoint]) => [codePoint, [name, codePoint]]),
);

const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="MyIcon" horiz-adv-x="${em}">
<font-face font-family="MyIcon" units-per-em="${em}" ascent="${em - descent}" descent="${-descent}"/>
<missing-glyph horiz-adv-x="${em}"/>
${Array.from(glyphs.values(), buildGlyph).join('\n')}
</font></defs></svg>`;

// A fixed time keeps the file the same as long as the drawings are.
writeFileSync(fontFile, svg2ttf(svgFont, { ts: 0 }).buffer);
