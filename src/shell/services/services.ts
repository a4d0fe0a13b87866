import { getNetworkStateAsync } from 'expo-network';
import { Platform } from 'react-native';
import { createAuthService } from '@/core/auth/auth-service';
import { createTokenManager } from '@/core/auth/token-manager';
import { createTokenRefreshRequest } from '@/core/auth/token-refresh';
import { createHttpClient } from '@/core/http/http-client';
import { createHttpErrorHandler } from '@/core/http/http-error-policy';
import { Logger } from '@/core/log/logger';
import { serverConfigService } from '@/core/server/server-config-service';
import { secureStorage } from '@/core/storage/secure-storage';
import { createErrorTranslator } from '@/i18n/error-translator';
import { crashReporter } from '../crash/crash-reporter';
import { buildUserAgent, getAppInfo } from './app-info';
import { DEFAULT_OFFICIAL_NODE_ID, DEFAULT_SERVER_URL, OFFICIAL_SERVER_NODES } from './official-server-nodes';
import { logRuntimeDiagnosticsOnce } from './runtime-diagnostics';

// The app's shared services, each made once and in this order: every one needs those above it.

const API_PREFIX = '/api/v1';

serverConfigService.initializeBasic({
  officialNodes: OFFICIAL_SERVER_NODES,
  defaultUrl: DEFAULT_SERVER_URL,
  defaultOfficialNodeId: DEFAULT_OFFICIAL_NODE_ID,
  apiPrefix: API_PREFIX,
});

/** Where the current server's interface is. Ask each time: the user may switch servers. */
export const getDynamicApiBaseUrl = (): string => serverConfigService.getApiBaseUrl();

export const tokenManager = createTokenManager({
  storage: secureStorage,
  refreshFn: createTokenRefreshRequest(getDynamicApiBaseUrl),
  onUserIdChange: (userId) => crashReporter.setUserContext(userId),
});

const appInfo = getAppInfo();
const errorTranslator = createErrorTranslator();

logRuntimeDiagnosticsOnce({ appInfo, logger: Logger.extend('RuntimeDiagnostics'), serverConfigService });

export const httpClient = createHttpClient({
  baseURL: getDynamicApiBaseUrl(),
  tokenManager,
  onClearAuth: (sentWith) => tokenManager.clearTokens(sentWith),
  errorTranslator,
  getNetworkState: getNetworkStateAsync,
  // A browser names itself and refuses to be given another name.
  headers: Platform.OS === 'web' ? {} : { 'User-Agent': buildUserAgent(appInfo) },
});

export const authService = createAuthService({ httpClient, tokenManager, errorTranslator });

const clearAuth = () => tokenManager.clearTokens();

/** Ends the session when the server rejects it; whether anything is shown is up to the caller. */
export const baseErrorHandler = createHttpErrorHandler({ onClearAuth: clearAuth });

serverConfigService.registerCallbacks({
  onClearAuth: clearAuth,
  onUpdateBaseUrl: (baseUrl) => {
    httpClient.defaults.baseURL = baseUrl;
  },
});
