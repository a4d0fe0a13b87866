import { createServerConfigStore } from './server-config-store';
import { watchServerChoice } from './watch-server-choice';

// As after a restart: the default official server's id is back, although a private server is chosen.
const MINE = {
  type: 'private',
  url: 'https://mine.example',
  officialNodeId: 'Europe',
  privateNodeId: 'a',
} as const;

it.each([
  ['found under http', { url: 'http://mine.example' }, false],
  ['renamed, or saved anew', { privateNodeId: 'b' }, false],
  ['moved', { url: 'https://moved.example' }, true],
  ['left for another one', { privateNodeId: 'b', url: 'http://mine.example' }, true],
  ['left for an official one', { type: 'official', officialNodeId: 'Europe', url: 'https://eu' }, true],
] as const)('a server that is %s: %j', (_, change, isAnother) => {
  const store = createServerConfigStore('https://default.example');
  store.getState().setConfig(MINE);
  const onOtherServer = jest.fn();
  const stop = watchServerChoice(store, onOtherServer);
  store.getState().setConfig({ officialNodeId: undefined, ...change });
  expect(onOtherServer).toHaveBeenCalledTimes(isAnother ? 1 : 0);
  stop();
});
