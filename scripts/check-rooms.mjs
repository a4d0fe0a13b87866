// Who may import from whom (docs/architecture.md tells what each room is for).
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, posix, sep } from 'node:path';
import { fail, root } from './tools.mjs';

/** From the top of the house to its foundation: a room knows only those below it. */
const ROOMS = [
  'app',
  'features',
  'nearby',
  'shell',
  'ui',
  'mock',
  'device-ops',
  'ble',
  'device-model',
  'core',
  'i18n',
  'domain',
  'platform',
];

/** What other features may use of a feature. */
const FEATURE_OUTSIDE = ['data', 'shared'];

const isTest = (path) => /\.(test|fixture)(\.|$)/.test(path);
const isBrowserSide = (path) => /\.web(\.|$)/.test(path);
const isSpare = (path) => path.includes('/spare/');

/** Says what is wrong with an import between two files, both named from the project's folder. */
function findFault(from, to) {
  const [top, room, feature, part] = to.split('/');
  const [, ownRoom, ownFeature] = from.split('/');
  if (isTest(to) && !isTest(from)) return 'only tests know tests';
  if (top === 'dev' || isBrowserSide(to)) {
    return isTest(from) || isBrowserSide(from) ? undefined : 'the phone knows neither simulators nor *.web';
  }
  if (top !== 'src' || ownRoom === 'exports') return undefined;
  if (room === 'exports')
    return 'its lists are for code outside src/: import from the module that owns the name';
  if (!ROOMS.includes(ownRoom)) return `${ownRoom}/ has no place in the list of rooms`;
  if (ROOMS.includes(room) && ROOMS.indexOf(room) < ROOMS.indexOf(ownRoom))
    return `${ownRoom}/ lies below ${room}/`;
  if (isSpare(to) && !isSpare(from) && !isTest(from)) return 'what is used again moves out of spare/';
  const isOtherFeature = ownRoom === 'features' && room === 'features' && feature !== ownFeature;
  if (isOtherFeature && !FEATURE_OUTSIDE.includes(part)) return `${feature}/ shows only data/ and shared/`;
  return undefined;
}

/** Every path in quotes counts, so that no way of importing gets past: types, `require`, mocks of tests. */
function* findImports(file) {
  for (const [, , path] of readFileSync(root + file, 'utf8').matchAll(/(['"`])((?:@|@dev|\.\.?)\/.*?)\1/g)) {
    if (path.startsWith('.')) yield posix.join(dirname(file), path);
    else yield posix.normalize(path.replace('@dev/', 'dev/').replace('@/', 'src/'));
  }
}

const files = readdirSync(`${root}src`, { recursive: true })
  .map((name) => `src/${name.split(sep).join('/')}`)
  .filter((name) => /\.[jt]sx?$/.test(name));

const faults = files.flatMap((file) =>
  [...findImports(file)].flatMap((target) => {
    const fault = findFault(file, target);
    return fault ? [`${file} → ${target}: ${fault}`] : [];
  }),
);
if (faults.length) fail(`Imports that the order of rooms forbids:\n${faults.join('\n')}`);
