/** The colors of the e-paper displays. */
const BLACK = '#1C1C1C';
const RED = '#C42B21';
const YELLOW = '#F3C915';
const PAPER = '#FBFBF7';

const escapeSign = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const word = (x: number, y: number, size: number, value: string, look = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" ${look}>${escapeSign(value)}</text>`;

const bar = (x: number, y: number, width: number, height: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}"/>`;

const BOLD = 'font-weight="700"';
const redBold = `${BOLD} fill="${RED}"`;
const whiteBold = `${BOLD} fill="${PAPER}"`;

function table(width: number, rows: [string, string][]): string {
  return rows
    .map(([left, right], index) => {
      const y = 44 + index * 16;
      return word(8, y, 10, left) + word(width - 8, y, 10, right, `${BOLD} text-anchor="end"`);
    })
    .join('');
}

/** Each function returns the SVG elements for a canvas of `width` × 100 units. */
const DRAWINGS: Record<string, (width: number, title: string) => string> = {
  price: (width, title) =>
    word(8, 18, 13, title, BOLD) +
    word(8, 28, 6, 'Class I') +
    word(8, 80, 54, '2', redBold) +
    word(42, 56, 24, '49', redBold) +
    word(42, 78, 11, '€ / kg', BOLD) +
    bar(width - 50, 74, 42, 18, YELLOW) +
    word(width - 29, 87, 11, 'OFFER', `${BOLD} text-anchor="middle"`),
  room: (width, title) =>
    bar(0, 0, width * 0.4, 100, BLACK) +
    word(width * 0.2, 58, 24, title, `${whiteBold} text-anchor="middle"`) +
    word(width * 0.46, 40, 24, 'Free', BOLD) +
    word(width * 0.46, 58, 11, 'until 14:00') +
    word(width * 0.46, 82, 7, 'Next: Sales weekly'),
  menu: (width, title) =>
    bar(0, 0, width, 24, RED) +
    word(8, 17, 13, title, whiteBold) +
    table(width, [
      ['Soup', '4.5'],
      ['Pasta', '9.8'],
      ['Salad', '8.2'],
      ['Tart', '5.0'],
    ]),
  rack: (width, title) =>
    word(8, 50, 44, title, BOLD) +
    word(8, 66, 9, 'Bin 0731') +
    Array.from({ length: Math.floor((width - 16) / 4) }, (_, n) =>
      bar(8 + n * 4, 73, 1 + ((n * 7) % 3), 20, BLACK),
    ).join(''),
  hours: (width, title) =>
    bar(0, 0, width, 100, YELLOW) +
    word(10, 32, 24, 'Open', BOLD) +
    word(10, 66, 30, title, BOLD) +
    word(10, 86, 10, 'Sunday 10 – 18'),
  timetable: (width, title) =>
    bar(0, 0, width, 26, BLACK) +
    word(8, 19, 16, title, whiteBold) +
    table(width, [
      ['09:40', 'Oslo'],
      ['10:05', 'Turin'],
      ['10:30', 'Porto'],
      ['10:55', 'Ghent'],
    ]),
  welcome: (width, title) =>
    word(width / 2, 46, 22, title, `${BOLD} text-anchor="middle"`) +
    bar(width / 2 - 20, 56, 40, 3, RED) +
    word(width / 2, 76, 10, 'Good to see you', 'text-anchor="middle"'),
};

export const picturePath = (kind: string, width: number, height: number, title: string) =>
  `/pictures/${kind}/${width}x${height}/${encodeURIComponent(title)}.svg`;

/** Returns the SVG for a path created by `picturePath`, and undefined for any other path. */
export function drawPicture(path: string): string | undefined {
  const [, kind = '', width, height, title = ''] =
    path.match(/^\/pictures\/(\w+)\/(\d+)x(\d+)\/(.+)\.svg$/) ?? [];
  const draw = Object.hasOwn(DRAWINGS, kind) ? DRAWINGS[kind] : undefined;
  if (!draw) return undefined;
  const canvas = (100 * Number(width)) / Number(height);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${canvas} 100" font-family="Roboto, Arial, sans-serif" fill="${BLACK}">${bar(0, 0, canvas, 100, PAPER)}${draw(canvas, decodeURIComponent(title))}</svg>`;
}
