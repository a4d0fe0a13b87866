/*
 * Runs a local HTTP server that answers API requests from an in-memory world, together with
 * pictures, uploads, a firmware file and control endpoints for development. A request goes through
 * `respond`, which turns results and errors into HTTP, to `answer`, which selects by path, and
 * from there to `answerApi` for routes of the API. An answer of undefined means that the
 * connection is cut without a response. Each started server has its own world and its own log of
 * requests.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { applyControlRequest } from './controls.ts';
import { saveDeviceReport } from './device-reports.ts';
import { SERVER_VARIANTS } from './faults.ts';
import { drawPicture } from './pictures.ts';
import { readBody } from './read-body.ts';
import { invalidRequest, Refusal } from './refusal.ts';
import { accountRoutes } from './routes/account.ts';
import { addingRoutes } from './routes/adding.ts';
import { deviceRoutes } from './routes/devices.ts';
import { displayRoutes } from './routes/displays.ts';
import { eventRoutes } from './routes/events.ts';
import { gatewayRoutes } from './routes/gateways.ts';
import { registrationRoutes } from './routes/registration.ts';
import { templateRoutes } from './routes/templates.ts';
import { upgradeRoutes } from './routes/upgrades.ts';
import { checkCall, findRoute } from './routing.ts';
import { createWorld, type World } from './world.ts';

const API = '/api/v1';

const ROUTES = [
  ...accountRoutes,
  ...registrationRoutes,
  ...addingRoutes,
  ...deviceRoutes,
  ...displayRoutes,
  ...gatewayRoutes,
  ...eventRoutes,
  ...templateRoutes,
  ...upgradeRoutes,
];

/**
 * Lets a page from another origin call the server. `authorization` is listed separately because
 * the wildcard doesn't cover that header.
 */
const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': 'GET, POST, PUT, DELETE',
  'access-control-max-age': '600',
};

interface Answer {
  status: number;
  /**
   * JSON if absent.
   */
  type?: string;
  /** The content of this URL never changes. */
  cached?: true;
  body: string | Uint8Array;
}

const json = (status: number, value: unknown) => ({ status, body: JSON.stringify(value) });

/**
 * The order matters: an unknown route or an invalid token is refused before the body is read, and
 * finished upgrades are settled before the route looks at the world. Open routes need no session.
 */
async function answerApi(world: World, request: IncomingMessage, path: string, query: URLSearchParams) {
  const { route, params } = findRoute(ROUTES, request.method ?? '', path);
  const userId = route.open ? '' : world.sessions.userOf(request.headers.authorization);
  const body = await readBody(request);
  checkCall(route, query, body);
  world.upgrades.settle();
  return route.answer({ params, query, body, headers: request.headers, userId, world });
}

/** Stored picture and file URLs have no host, because the host depends on how the app reaches this server. */
const withHost = (answer: ReturnType<typeof json>, host = ''): Answer => ({
  ...answer,
  body: answer.body.replace(/"(?=\/(pictures|files)\/)/g, `"http://${host}`),
});

/**
 * Everything above the match of the API path is answered without variants, delays or faults, so
 * the control endpoint keeps working while the API is made to fail.
 */
async function answer(world: World, request: IncomingMessage): Promise<Answer | undefined> {
  // `request.url` holds just path and query. The base only makes it parseable and is not used
  // otherwise.
  const url = new URL(request.url ?? '/', 'http://qel');
  const picture = drawPicture(url.pathname);
  if (picture) return { status: 200, type: 'image/svg+xml', body: picture, cached: true };
  const upload = world.uploads.find(url.pathname);
  if (upload) return { status: 200, type: upload.type, body: upload.content, cached: true };
  const { release } = world;
  if (url.pathname === release.path) return { status: 200, type: 'application/zip', body: release.file };
  if (url.pathname === '/codes') return { status: 200, type: 'text/plain', body: world.codes.list() };
  if (url.pathname === '/dev') return json(200, applyControlRequest(world, await readBody(request)));
  if (url.pathname === '/report') return json(200, saveDeviceReport(world, await readBody(request)));
  // An optional word before the API prefix selects a variant: `/x/api/v1/devices` gives 'x' and
  // '/devices', `/api/v1/devices` gives no variant. If nothing matches, `path` is empty and the
  // request is refused.
  const [, variantName = '', path = ''] = url.pathname.match(`^(?:/(\\w+))?${API}(/.*)$`) ?? [];
  const variant = SERVER_VARIANTS[variantName];
  if (!path || (variantName && !variant)) throw invalidRequest(`no such path: ${url.pathname}`);
  // With `ref: false`, a waiting answer doesn't keep the process alive.
  if (variant?.delay) await wait(variant.delay, undefined, { ref: false });
  if (!(await world.faults.apply(path))) return undefined;
  // Answered ahead of the route table, so it needs no session, but delays and faults do apply.
  if (path === '/health')
    return json(200, variant?.health?.() ?? { status: 'healthy', time: Date.now() / 1000 });
  return withHost(json(200, await answerApi(world, request, path, url.searchParams)), request.headers.host);
}

async function respond(world: World, request: IncomingMessage, response: ServerResponse): Promise<void> {
  // Preflight requests are answered at once, so that a simulated fault hits the actual request.
  if (request.method === 'OPTIONS') {
    response.writeHead(204, CORS).end();
    return;
  }
  // The caller doesn't wait for this function, so errors of `answer` have to become replies here.
  // Otherwise they would end up as unhandled rejections.
  const reply: Answer | undefined = await answer(world, request).catch((error: unknown) => {
    if (error instanceof Refusal) return json(error.status, { message: error.message });
    // The app has aborted the request.
    if (request.destroyed) return undefined;
    console.error(error);
    return json(500, { message: 'Stand-in server: its own fault, see its output' });
  });
  // The client sees a network error instead of an HTTP status.
  if (!reply) {
    request.socket.destroy();
    return;
  }
  const { status, type = 'application/json', cached, body } = reply;
  const caching = cached && { 'cache-control': 'max-age=3600' };
  // The length counts bytes, not characters: "Café" has 4 characters but takes 5 bytes. A length
  // that is too small would cut off the JSON.
  const size = { 'content-type': type, 'content-length': Buffer.byteLength(body) };
  response.writeHead(status, { ...CORS, ...caching, ...size });
  // Simulates an interrupted download, for binary bodies only. The header still announces the full
  // size: if `breakOff` is 1000 and the file has 5000 bytes, the client gets 1000 and then loses
  // the connection. The socket is destroyed in the callback, after the part has been written.
  const { breakOff } = world.faults;
  if (breakOff === null || typeof body === 'string') response.end(body);
  else response.write(body.slice(0, breakOff), () => request.socket.destroy());
}

export interface QelServer {
  port: number;
  world: World;
  /** All API requests so far, e.g. "POST /devices/search". */
  requests: string[];
  close: () => Promise<void>;
}

/** Port 0 selects any free port. */
export async function startQelServer({
  port = 0,
  devices,
}: {
  port?: number;
  devices?: number;
} = {}): Promise<QelServer> {
  const world = createWorld({ devices });
  const requests: string[] = [];
  const server = createServer((request, response) => {
    const [path = ''] = (request.url ?? '').split('?');
    // Logged before the request is handled, so refused and dropped requests are included.
    // Preflights are left out.
    if (request.method !== 'OPTIONS' && path.includes(API)) {
      // Removes the variant and the API prefix, so that tests can compare the same text for each
      // variant.
      requests.push(`${request.method} ${path.slice(path.indexOf(API) + API.length)}`);
    }
    void respond(world, request, response);
  });
  await new Promise<void>((resolve, reject) => {
    // A port that is already in use is reported as an event, not as an exception. Without this
    // handler the promise would not reject.
    server.once('error', reject);
    // Not reachable from the network, where others could read verification codes or end sessions.
    server.listen(port, '127.0.0.1', resolve);
  });
  const close = async () => {
    // `server.close` waits until open connections have ended, so they are cut here first.
    server.closeAllConnections();
    await new Promise((resolve) => server.close(resolve));
  };
  // Read from the server, because the requested port may have been 0.
  return { port: (server.address() as AddressInfo).port, world, requests, close };
}
