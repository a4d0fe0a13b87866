import { createServerConfigStore } from './server-config-store';
import { watchServerChoice } from './watch-server-choice';

// After a restart, `officialNodeId` is set to the default even if a private server is chosen.
const MINE = {
  type: 'private',
  url: 'https://mine.example',
  officialNodeId: 'Europe',
  privateNodeId: 'a',
} as const;

it.each([
  ['the same server over http', { url: 'http://mine.example' }, false],
  ['the same URL with a new id', { privateNodeId: 'b' }, false],
  ['a new URL', { url: 'https://moved.example' }, true],
  ['another private server', { privateNodeId: 'b', url: 'http://mine.example' }, true],
  ['an official server', { type: 'official', officialNodeId: 'Europe', url: 'https://eu' }, true],
] as const)('switching to %s (%j) counts as another server: %s', (_, change, isAnother) => {
  const store = createServerConfigStore('https://default.example');
  store.getState().setConfig(MINE);
  const onOtherServer = jest.fn();
  const stop = watchServerChoice(store, onOtherServer);
  store.getState().setConfig({ officialNodeId: undefined, ...change });
  expect(onOtherServer).toHaveBeenCalledTimes(isAnother ? 1 : 0);
  stop();
});
