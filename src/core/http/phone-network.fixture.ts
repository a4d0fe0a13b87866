import { type IncomingMessage, request as sendRequest } from 'node:http';
import { text as readText } from 'node:stream/consumers';
import { DeviceEventEmitter, NativeModules } from 'react-native';

// Makes tests use React Native's `XMLHttpRequest`, with a native side that sends real HTTP requests.
// Import this file before any module that imports axios, which selects its adapter when it is loaded.
// biome-ignore lint/suspicious/noReactNativeDeepImports: the Jest preset doesn't install `XMLHttpRequest`
require('react-native/Libraries/Core/setUpXHR');

const running = new Set<number>();

const emit = (event: string, ...args: unknown[]) => DeviceEventEmitter.emit(event, args);

function end(id: number, error: string | null = null, isTimeout = false): void {
  if (running.delete(id)) emit('didCompleteNetworkResponse', id, error, isTimeout);
}

async function receive(id: number, url: string, reply: IncomingMessage): Promise<void> {
  const body = await readText(reply);
  emit('didReceiveNetworkResponse', id, reply.statusCode, reply.headers, url);
  emit('didReceiveNetworkData', id, body);
  end(id);
}

const getAndroidErrorText = ({ code }: NodeJS.ErrnoException) =>
  code === 'ECONNREFUSED' ? 'Failed to connect to localhost/127.0.0.1:80' : 'unexpected end of stream';

NativeModules.Networking.sendRequest = (
  method: string,
  url: string,
  id: number,
  headers: [string, string][],
  body: { string?: string },
  ...[, , timeoutMs]: [responseType: string, useIncrementalUpdates: boolean, timeoutMs: number]
) => {
  running.add(id);
  const request = sendRequest(url, { method, headers: Object.fromEntries(headers), agent: false });
  request.setTimeout(timeoutMs, () => {
    end(id, 'timeout', true);
    request.destroy();
  });
  request.on('response', (reply) => void receive(id, url, reply));
  request.on('error', (error) => end(id, getAndroidErrorText(error)));
  request.end(body.string);
};
