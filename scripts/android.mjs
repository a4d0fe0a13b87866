import { spawnSync } from 'node:child_process';
import { fail, installPackages, root, toolEnv } from './tools.mjs';

installPackages();
if (!process.env.ANDROID_HOME && !process.env.ANDROID_SDK_ROOT) {
  fail('The Android SDK is needed: install Android Studio and set ANDROID_HOME.');
}
const { status } = spawnSync('expo', ['run:android', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
  env: toolEnv,
});
process.exit(status ?? 1);
