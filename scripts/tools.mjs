// Runs on the Node.js that the machine has, before anything is installed: built-in modules only.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** The project's own Node.js and tools come first, whatever the machine has. */
export const toolEnv = {
  ...process.env,
  PATH: join(root, 'node_modules', '.bin') + delimiter + process.env.PATH,
  EXPO_NO_TELEMETRY: '1',
};

export function fail(message) {
  console.error(`\n✗ ${message}`);
  process.exit(1);
}

/** Installs the packages when they are missing or older than package-lock.json. */
export function installPackages() {
  const lock = readFileSync(join(root, 'package-lock.json'), 'utf8');
  const stamp = join(root, 'node_modules', '.installed-lock');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing packages …');
  const npm = (...command) =>
    spawnSync('npm', [...command, '--no-audit', '--no-fund', '--loglevel=error'], {
      cwd: root,
      stdio: 'inherit',
      shell: process.platform === 'win32',
    }).status === 0;
  // Of the packages' own scripts only the one runs that fetches Node.js. npm 10 runs them all, unless told otherwise.
  if (!npm('ci', '--ignore-scripts') || !npm('rebuild', 'node')) {
    fail('npm could not install the packages. Check the network, then try again.');
  }
  writeFileSync(stamp, lock);
}

const running = new Set();
process.on('exit', () => {
  for (const child of running) child.kill();
});

/** Starts a tool; resolves with its exit code and everything it printed. */
export function run(command, args, { env = {}, cwd = root } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...toolEnv, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    running.add(child);
    let output = '';
    const collect = (chunk) => {
      output += chunk;
    };
    child.stdout.on('data', collect);
    child.stderr.on('data', collect);
    child.on('error', (error) => resolve({ code: 1, output: String(error) }));
    child.on('close', (code) => {
      running.delete(child);
      resolve({ code: code ?? 1, output });
    });
  });
}
