import { type IncomingMessage, request as sendRequest } from 'node:http';
import { text as readText } from 'node:stream/consumers';
import { DeviceEventEmitter, NativeModules } from 'react-native';

// Requests go through the phone's own request object, and its native side speaks real HTTP here.
// Import this before anything that imports axios, which picks its transport when it is loaded.
// biome-ignore lint/suspicious/noReactNativeDeepImports: the preset for tests leaves the request object out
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

/** As Android puts it. */
const describeFailure = ({ code }: NodeJS.ErrnoException) =>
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
  request.on('error', (error) => end(id, describeFailure(error)));
  request.end(body.string);
};
