// Checks which folders import from which (see docs/architecture.md, "Rooms").
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, posix, sep } from 'node:path';
import { fail, root } from './tools.mjs';

/** A room may only import from those after it in this list. */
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

/** The folders of a feature that other features may import from. */
const FEATURE_OUTSIDE = ['data', 'shared'];

const isTest = (path) => /\.(test|fixture)(\.|$)/.test(path);
const isBrowserSide = (path) => /\.web(\.|$)/.test(path);
const isSpare = (path) => path.includes('/spare/');

/** Returns undefined when the import is allowed. Both paths are relative to the repository. */
function findFault(from, to) {
  const [top, room, feature, part] = to.split('/');
  const [, ownRoom, ownFeature] = from.split('/');
  if (isTest(to) && !isTest(from)) return 'only tests may import tests and fixtures';
  if (top === 'dev' || isBrowserSide(to)) {
    return isTest(from) || isBrowserSide(from)
      ? undefined
      : 'only tests and *.web files may import simulators and *.web files';
  }
  if (top !== 'src' || ownRoom === 'exports') return undefined;
  if (room === 'exports')
    return 'exports/ is for code outside src/: import from the module that defines the name';
  if (!ROOMS.includes(ownRoom)) return `${ownRoom}/ is missing in the list of rooms`;
  if (ROOMS.includes(room) && ROOMS.indexOf(room) < ROOMS.indexOf(ownRoom))
    return `${ownRoom}/ must not import from ${room}/`;
  if (isSpare(to) && !isSpare(from) && !isTest(from)) return 'move code that is used out of spare/';
  const isOtherFeature = ownRoom === 'features' && room === 'features' && feature !== ownFeature;
  if (isOtherFeature && !FEATURE_OUTSIDE.includes(part))
    return `other features may only import from data/ and shared/ of ${feature}/`;
  return undefined;
}

/** Finds every quoted path, which includes type imports, `require` and `jest.mock`. */
function* findImports(file) {
  for (const [, , path] of readFileSync(root + file, 'utf8').matchAll(/(['"`])((?:@|@dev|\.\.?)\/.*?)\1/g)) {
    if (path.startsWith('.')) yield posix.join(dirname(file), path);
    else yield posix.normalize(path.replace('@dev/', 'dev/').replace('@/', 'src/'));
  }
}

const files = readdirSync(`${root}src`, { recursive: true })
  .map((name) => `src/${name.split(sep).join('/')}`)
  .filter((name) => /\.[jt]sx?$/.test(name));

const isReExport = (file) =>
  !/^src\/(app|exports)\//.test(file) &&
  /^export (type )?[{*][^;]* from /m.test(readFileSync(root + file, 'utf8'));

const faults = files.flatMap((file) => [
  ...(isReExport(file) ? [`${file}: only app/ and exports/ may export names of other modules`] : []),
  ...[...findImports(file)].flatMap((target) => {
    const fault = findFault(file, target);
    return fault ? [`${file} → ${target}: ${fault}`] : [];
  }),
]);
if (faults.length) fail(`Imports that break the order of rooms:\n${faults.join('\n')}`);
